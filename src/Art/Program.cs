using MORV.Art;
using MORV.Art.Sounds;
using FileSource = Engine.FileSource;

if (args is not ([_, _] or [_, _, "--release", _, "--over", _, "--client", _, "--into", _]))
{
    Console.Error.WriteLine("""
        Art CONTENT OUT
            makes the pictures and sounds described in CONTENT that have changed, and writes the list of all files.
        Art CONTENT OUT --release NAME --over Player_root.ab --client VERSION --into PUBLISHED
            then packs all differences from the game that was shipped with that file into an update for the service's folder.
        """);
    return 2;
}

try
{
    var contentFolder = args[0];
    var outFolder = args[1];

    // This has to come first, because the file may be the one in OUT, which is about to be overwritten.
    var isRelease = args.Length > 2;
    var shipped = isRelease ? ReadManifestOf(rootBundle: args[5]) : null;

    var content = new Descriptions(contentFolder);
    ThemeColors.Open(content.Text("theme"));
    BuildTask[] tasks =
    [
        .. SoundTasks.All(content), .. ThingTasks.All(content), .. FigureTasks.All(content), .. CardTasks.All(content),
        .. LandscapeTasks.All(), .. SpeakerTasks.All(content), .. SeatTasks.All(content),
    ];
    var faults = new IncrementalBuild(outFolder).Make(tasks);
    foreach (var fault in faults)
        Console.Error.WriteLine(fault);
    if (faults.Count > 0)
        return 1;

    var bundles = new BundleBuilder(ContentIndex.Scan(FileSource.OfFolder(contentFolder), FileSource.OfFolder(outFolder)));
    bundles.WriteShipped(outFolder);
    if (isRelease)
    {
        var name = args[3];
        var made = bundles.WriteRelease(name, shipped!, clientVersion: args[7], publishedFolder: args[9]);
        Console.WriteLine($"{name}: {string.Join(", ", made)}");
    }
    return 0;
}
catch (Exception fault) when (fault is InvalidDataException or IOException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}

static byte[] ReadManifestOf(string rootBundle)
{
    using var root = FileSource.OfZip(File.OpenRead(rootBundle), rootBundle);
    return root.ReadBytes(BundleNames.BinaryManifest) ?? throw new InvalidDataException($"{rootBundle} contains no list of bundles");
}
