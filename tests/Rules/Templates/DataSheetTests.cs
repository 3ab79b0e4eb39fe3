using Platform.GameDataSheet;

namespace MORV.Tests;

public sealed class DataSheetTests
{
    private const int SAMPLE = 7, SHEETS_ID = 3;

    private readonly SheetTemplate m_sheets = new TestTemplates().Read<SheetTemplate>("""
        { "m_id": 3, "m_objectDefinitions": [
          { "m_id": 1, "m_typeName": "MORV.Tests.SampleTemplate", "m_fields": [
            { "m_name": "size", "m_variableName": "m_size" },
            { "m_name": "faces", "m_variableName": "m_faces" },
            { "m_name": "entries", "m_variableName": "m_entries" } ] },
          { "m_id": 2, "m_typeName": "MORV.Tests.SampleEntry", "m_fields": [{ "m_name": "day", "m_variableName": "m_day" }] },
          { "m_id": 3, "m_baseID": 2, "m_typeName": "MORV.Tests.LoudSampleEntry" } ] }
        """);

    [Theory]
    [InlineData(new string[0], 10)]
    [InlineData(new[] { "early", "late" }, 30)]
    [InlineData(new[] { "late", "early", "unknown" }, 20)]
    public void The_last_of_the_players_segments_wins(string[] segments, int size) =>
        Assert.Equal(size, Overridden(SHEETS_ID, segments, Segment("", Size("10")),
            Segment("early", Size("20")), Segment("late", Size("30"))).m_size);

    [Theory]
    [InlineData(SHEETS_ID, "")]
    [InlineData(SHEETS_ID, "many")]
    [InlineData(SHEETS_ID + 1, "10")] // made for other definitions
    public void What_does_not_fit_keeps_the_authored_value(int fileID, string cell) =>
        Assert.Equal(5, Overridden(fileID, [], Segment("", Size(cell))).m_size);

    [Theory]
    [InlineData(2, 0, new[] { 9, 2 })]
    [InlineData(5, 0, new[] { 9, 2, 3, 0, 0 })]
    [InlineData(-1, 4, new[] { 1, 2, 3, 0, 9 })]
    public void Lists_are_cut_and_padded(int size, int index, int[] faces) =>
        Assert.Equal(faces, Overridden(SHEETS_ID, [], Segment("",
            new ListNode { Name = "faces", Size = size, Nodes = [new FieldListElementNode { Index = index, Data = "9" }] })).m_faces);

    [Fact]
    public void An_entry_of_another_class_makes_way()
    {
        var loud = new ClassListElementNode { ID = 3, Nodes = [new FieldNode { Name = "day", Data = "Friday" }] };

        var sample = Overridden(SHEETS_ID, [], Segment("", new ListNode { Name = "entries", Nodes = [loud] }));

        Assert.Equal(DayOfWeek.Friday, Assert.IsType<LoudSampleEntry>(Assert.Single(sample.m_entries)).m_day);
    }

    private static FieldNode Size(string cell) => new() { Name = "size", Data = cell };

    private static SegmentData Segment(string name, ObjectNode change) =>
        new() { Name = name, Objects = [new() { TID = SAMPLE, Nodes = [new ClassNode { ID = 1, Nodes = [change] }] }] };

    private SampleTemplate Overridden(int fileID, string[] playerSegments, params SegmentData[] segments)
    {
        var sample = new TestTemplates().Add(new SampleTemplate { m_size = 5, m_faces = [1, 2, 3], m_entries = [new()] }, SAMPLE);
        var file = SerializerBridge.Copy(new SegmentDataAsset { ID = fileID, Segments = [.. segments] });
        new GameDataSheetManager(m_sheets, file).UpdateObject(sample, playerSegments);
        return sample;
    }
}
