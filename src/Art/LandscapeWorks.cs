namespace MORV.Art;

/// <summary>The landscape of each element without a figure, for screens that stand their own before it.</summary>
internal static class LandscapeWorks
{
    private const int Size = 512;

    public static IEnumerable<Work> All() =>
        from element in Paints.Names("element")
        let path = $"art/landscapes/{element}"
        select new Work(path, Work.Tools("Figures") + Paints.Recipe + Size, output =>
            output.Picture(path, Size, Size, canvas => CutPaper.Landscape(canvas, SKRect.Create(Size, Size), element)));
}
