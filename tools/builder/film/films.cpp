// Films: a storyboard "film.xml" in a pack's folder film/, with the sheets of its pictures and its sound
// beside it, becomes an MP4 file by the name of the pack. The characters of the game play in it.
//
// It takes longer than all else, so it is made anew only when one of its own files has changed, or a figure
// or motion that is seen in it.

#include <cairo.h>

#include <set>

#include "tools/builder/film/Film.h"
#include "tools/builder/film/FilmFile.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources look different.
constexpr const char* version = "films 1";
constexpr int picturesPerSecond = 30;

Frame picture(const Film& film, double time) {
  const int width = film.width(), height = film.height();
  std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
  const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
      cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()), CAIRO_FORMAT_RGB24,
                                          width, height, width * 4),
      cairo_surface_destroy);
  const std::unique_ptr<cairo_t, void (*)(cairo_t*)> context(cairo_create(surface.get()), cairo_destroy);
  film.paint(context.get(), time);
  cairo_surface_flush(surface.get());
  return FilmFile::converted(pixels, width, height);
}

void makeFilm(Output& output, const std::string& name, const Path& folder, const Path& characters) {
  Film film(folder / "film.xml", characters);
  const std::string fileName = name + ".mp4";
  FilmFile file(output.path(fileName), film.width(), film.height(), picturesPerSecond,
                readSides(folder / "story.ogg"));
  const auto count = static_cast<std::size_t>(std::lround(film.length() * picturesPerSecond));
  // A few seconds at a time, so that there is room for them.
  constexpr std::size_t most = 4 * picturesPerSecond;
  for (std::size_t first = 0; first < count; first += most) {
    std::vector<Frame> pictures(std::min(most, count - first));
    inParallel(pictures.size(), [&](std::size_t i) {
      pictures[i] = picture(film, static_cast<double>(first + i) / picturesPerSecond);
    });
    for (Frame& one : pictures) file.add(std::move(one));
    film.rest();
  }
  file.finish();
  output.add("bytes", name, fileName);
}

/// The figures that play in a film, and all that they do there as it is written.
void addCast(Job& job, const Path& storyboard, const Path& characters) {
  const XmlFile film(storyboard);
  std::set<std::string> cast, motions{"idle"};
  const auto collect = [&](const auto& self, pugi::xml_node element) -> void {
    if (element.name() == std::string_view("actor")) cast.insert(element.attribute("id").value());
    if (element.attribute("motion")) motions.insert(element.attribute("motion").value());
    for (pugi::xml_node child : element.children()) self(self, child);
  };
  collect(collect, film.root());
  for (const std::string& name : cast) job.inputs.push_back(characters / (name + ".svg"));
  for (const Path& path : filesBelow(characters, ".xml")) {
    const XmlFile file(path);
    for (pugi::xml_node motion : file.root().children("motion"))
      if (motions.contains(motion.attribute("id").value())) job.recipe += written(motion);
  }
}

}  // namespace

void addFilms(Build& build) {
  const Path characters = build.assets() / "characters";
  for (const auto& [bundle, folder] : build.sources("film")) {
    Job job{.bundle = bundle, .name = "film", .inputs = {}, .recipe = version, .run = {}};
    for (const char* suffix : {".xml", ".svg", ".ogg"})
      for (Path& file : filesBelow(folder, suffix)) job.inputs.push_back(std::move(file));
    addCast(job, folder / "film.xml", characters);
    job.run = [bundle = bundle, folder = folder, characters](Output& output) {
      makeFilm(output, bundle, folder, characters);
    };
    build.add(std::move(job));
  }
}

}  // namespace builder
