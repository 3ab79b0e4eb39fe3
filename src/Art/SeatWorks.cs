namespace MORV.Art;

/// <summary>The furniture on which the enemies of the Stool Stair sit, cut out of paper. Each lies below the picture of its fight's card.</summary>
internal static class SeatWorks
{
    private const int Size = 480, Edge = 22;

    public static IEnumerable<Work> All(Descriptions content) =>
        from name in content.Names("art/seats")
        let path = $"art/seats/{name}"
        select new Work(path, Work.Tools("Figures") + Paints.Recipe + content.Text(path) + Size + Edge, output =>
            output.Picture($"art/cards/stair/{name}/seat", Size, Size, canvas =>
                Standee.Stand(canvas, new PropFigure(content.Read<PropLook>(path).Strokes), Size / 2, Size - Edge, Size * 1.1f)));
}
