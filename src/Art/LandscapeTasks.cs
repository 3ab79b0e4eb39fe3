namespace MORV.Art;

/// <summary>The landscape of each element without a figure, for screens that stand their own before it.</summary>
internal static class LandscapeTasks
{
    private const int Size = 512;

    public static IEnumerable<BuildTask> All() =>
        from element in ThemeColors.Names("element")
        let path = $"art/landscapes/{element}"
        select new BuildTask(path, BuildTask.SourceHash("Figures") + ThemeColors.Recipe + Size, output =>
            output.Picture(path, Size, Size, canvas => CutPaper.Landscape(canvas, SKRect.Create(Size, Size), element)));
}
