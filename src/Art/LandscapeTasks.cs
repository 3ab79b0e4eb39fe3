namespace MORV.Art;

/// <summary>Makes each element's landscape without a figure, for screens that put their own figure in front of it.</summary>
internal static class LandscapeTasks
{
    private const int Size = 512;

    public static IEnumerable<BuildTask> All() =>
        from element in ThemeColors.Names("element")
        let path = $"art/landscapes/{element}"
        select new BuildTask(path, BuildTask.SourceHash("Figures") + ThemeColors.Recipe + Size, output =>
            output.Picture(path, Size, Size, canvas => CutPaper.Landscape(canvas, SKRect.Create(Size, Size), element)));
}
