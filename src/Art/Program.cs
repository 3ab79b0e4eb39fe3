using MORV.Art;
using MORV.Art.Sounds;

if (args is not [var contentFolder, var outFolder])
{
    Console.Error.WriteLine(
        "Art CONTENT OUT: draws the pictures and makes the sounds that CONTENT describes, as far as they have changed.");
    return 2;
}

try
{
    var content = new Descriptions(contentFolder);
    Paints.Open(content.Text("theme"));
    Work[] works = [.. SoundWorks.All(content), .. ThingWorks.All(content), .. FigureWorks.All(content), .. LandscapeWorks.All()];
    var faults = new Workshop(outFolder).Make(works);
    foreach (var fault in faults)
        Console.Error.WriteLine(fault);
    return faults.Count == 0 ? 0 : 1;
}
catch (Exception fault) when (fault is InvalidDataException or IOException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
