namespace MORV.Art;

/// <summary>Makes the paper furniture of the Stool Stair's enemies. Each picture is called <c>seat</c>, in a folder with the name of its fight's card.</summary>
internal static class SeatTasks
{
    private const int Size = 480, Edge = 22;

    public static IEnumerable<BuildTask> All(Descriptions content) =>
        from name in content.Names("art/seats")
        let path = $"art/seats/{name}"
        select new BuildTask(path, BuildTask.SourceHash("Figures") + ThemeColors.Recipe + content.Text(path) + Size + Edge, output =>
            output.Picture($"art/cards/stair/{name}/seat", Size, Size, canvas =>
                Standee.Stand(canvas, new PropFigure(content.Read<PropLook>(path).Strokes), Size / 2, Size - Edge, Size * 1.1f)));
}
