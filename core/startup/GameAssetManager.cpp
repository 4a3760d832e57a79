/*
 * Keeps the names of the asset bundles, in three lists by way of delivery, and a register of the
 * bundles handed in so far. The lists are filled on creation, and the object is kept when scenes
 * change. Bundles enter through AddAssetBundle() and are found again by the same name.
 */
#include "core/startup/GameAssetManager.h"

#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/platform/BundleCache.h"
#include "engine/platform/Preferences.h"

using namespace engine;

void GameAssetManager::onCreate() {
  world().keep(object());
  installtimeAssetBundleNameList = {"englishsound_en"};
  fastfollowAssetBundleNameList = {};
  ondemandAssetBundleNameList = {
      "moreappsbanner",  "speechfounder",  "qneducation",    "worksheet_all", "sound_te_kn", "sound_ta_ml",
      "sound_bn_ur",     "sound_bg_th_ko", "sound_ja_da",    "sound_af_sw",   "sound_ar_fa", "sound_bg_ca",
      "sound_de",        "sound_es",       "sound_fi_hu",    "sound_fil_vi",  "sound_fr",    "sound_hi",
      "sound_hr_sr",     "sound_ja_pl_da", "sound_lt_ne_th", "sound_mr",      "sound_ms_in", "sound_nl_el",
      "sound_pt",        "sound_ro_it",    "sound_ru_uk",    "sound_sk_ko",   "sound_sv_no", "sound_tr_cs",
      "sound_zhsi_zhtr", "sound_common",   "sound_gu_pa"};
  // The voices of the language chosen last come first.
  const std::string last = preferences().text("OtherLanguageIs");
  // A saved text that isn't a bundle name leaves the list as it is.
  if (BundleCache::isName(last))
    ondemandAssetBundleNameList.insert(ondemandAssetBundleNameList.begin(), last);
}

std::vector<std::string> GameAssetManager::GetAssetBundleNameList() const {
  // The order matters: with "sound_fr" saved, the result begins "englishsound_en", "sound_fr",
  // "moreappsbanner".
  std::vector<std::string> names = installtimeAssetBundleNameList;
  for (const auto* more : {&fastfollowAssetBundleNameList, &ondemandAssetBundleNameList})
    names.insert(names.end(), more->begin(), more->end());
  return names;
}

std::shared_ptr<const Bundle> GameAssetManager::GetAssetBundleForName(
    const std::string& assetBundleName) const {
  const auto found = assetBundles.find(assetBundleName);
  // Null means that nothing is registered under this name. Otherwise the caller shares ownership.
  return found == assetBundles.end() ? nullptr : found->second;
}

void GameAssetManager::AddAssetBundle(const std::string& assetBundleName,
                                      std::shared_ptr<const Bundle> assetBundle) {
  // The bundle must not be null, and its name has to be read before the move below.
  log::trace("Google Assets <><> assetBundleName : ", assetBundleName, " | ", assetBundle->name());
  // An existing entry is never replaced: a second bundle under the same name throws, and the first
  // stays.
  if (!assetBundles.emplace(assetBundleName, std::move(assetBundle)).second)
    throw std::logic_error("the bundle " + assetBundleName + " is registered already");
}
