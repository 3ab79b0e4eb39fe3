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
    public void The_last_segment_of_the_player_wins(string[] segments, int size) =>
        Assert.Equal(size, Overridden(SHEETS_ID, segments, Segment("", Size("10")),
            Segment("early", Size("20")), Segment("late", Size("30"))).m_size);

    [Theory]
    [InlineData(SHEETS_ID, "")]
    [InlineData(SHEETS_ID, "many")]
    [InlineData(SHEETS_ID + 1, "10")] // made for other definitions
    public void A_value_that_does_not_fit_keeps_the_authored_one(int fileID, string cell) =>
        Assert.Equal(5, Overridden(fileID, [], Segment("", Size(cell))).m_size);

    [Theory]
    [InlineData(2, 0, new[] { 9, 2 })]
    [InlineData(5, 0, new[] { 9, 2, 3, 0, 0 })]
    [InlineData(-1, 4, new[] { 1, 2, 3, 0, 9 })]
    [InlineData(int.MaxValue, 0, new[] { 1, 2, 3 })] // these two would fill the memory
    [InlineData(-1, int.MaxValue, new[] { 1, 2, 3 })]
    public void Lists_are_truncated_and_padded(int size, int index, int[] faces) =>
        Assert.Equal(faces, Overridden(SHEETS_ID, [], Segment("",
            new ListNode { Name = "faces", Size = size, Nodes = [new FieldListElementNode { Index = index, Data = "9" }] })).m_faces);

    [Fact]
    public void A_list_entry_of_another_class_is_replaced()
    {
        var loud = new ClassListElementNode { ID = 3, Nodes = [new FieldNode { Name = "day", Data = "Friday" }] };

        var sample = Overridden(SHEETS_ID, [], Segment("", new ListNode { Name = "entries", Nodes = [loud] }));

        Assert.Equal(DayOfWeek.Friday, Assert.IsType<LoudSampleEntry>(Assert.Single(sample.m_entries)).m_day);
    }

    [Fact]
    public void Missing_and_invalid_parts_of_a_published_file_stop_nothing()
    {
        var misfits = new ClassNode { ID = 1, Nodes = [null, new FieldNode { Name = "faces" }, new FieldNode { Name = "entries", Data = "x" }] };
        misfits.AddChild(new ListNode { Name = "faces", Nodes = [null] });
        misfits.AddChild(Size("8"));

        var sample = Overridden(SHEETS_ID, [], null, new() { Name = "", Objects = [null, new() { TID = SAMPLE, Nodes = [null, misfits] }] });

        Assert.Equal((8, 3, 1), (sample.m_size, sample.m_faces.Count, sample.m_entries.Count));
    }

    [Fact]
    public void Fields_marked_in_the_code_can_be_set_without_being_listed()
    {
        var templates = new TestTemplates();
        var settings = templates.Add(new GameSettings(), 1);
        var conditions = templates.Add(new RequirementListTemplate(), 2);
        var numeric = m_sheets.FindObjectDefinitionsDerivedFromType(typeof(ReqNumericT<int>)).First(it => !it.ResolvedType!.IsAbstract);
        var entry = new ClassListElementNode { ID = numeric.ID, Nodes = [Cell("m_numericValue", "4"), Cell("m_applyNOT", "TRUE")] };
        var price = new ClassNode { Name = "m_talentsResetCost", ID = ObjectDefinition.IDOf(typeof(CurrencyAmount)), Nodes = [Cell("m_amount", "7")] };
        var segment = new SegmentData
        {
            Name = "",
            Objects = [Root(settings, Cell("m_maxTeamSize", "3"), price), Root(conditions, new ListNode { Name = "m_requirements", Nodes = [entry] })],
        };
        var sheets = new GameDataSheetManager(m_sheets, new() { ID = SHEETS_ID, Segments = [segment] });

        sheets.UpdateObject(settings, []);
        sheets.UpdateObject(conditions, []);

        Assert.Equal((3, 7), (settings.MaxTeamSize, settings.TalentsResetCost?.Amount));
        Assert.True(conditions.Requirements is [ReqNumericT<int> { m_numericValue: 4, ApplyNOT: true }]);

        static ObjectRootNode Root(TemplateObject template, params ObjectNode[] changes) =>
            new() { TID = template.TID, Nodes = [new ClassNode { ID = ObjectDefinition.IDOf(template.GetType()), Nodes = [.. changes] }] };
    }

    [Fact]
    public void A_tree_takes_only_children_that_belong_there_and_each_once()
    {
        var root = new ObjectRootNode();
        var owner = new ClassNode();
        var list = new ListNode();
        var entry = new FieldListElementNode { Index = 2 };

        Assert.False(root.AddChild(list) || owner.AddChild(root) || list.AddChild(Size("1")) || entry.AddChild(Size("1")));
        Assert.True(root.AddChild(owner) && owner.AddChild(list) && list.AddChild(entry));
        Assert.False(owner.AddChild(entry));
        Assert.Same(entry, list.FindChildNode("any", 2));
        Assert.True(entry.RemoveSelf() && owner.AddChild(entry));
        Assert.Equal(0, list.ChildCount);
    }

    private static FieldNode Cell(string name, string data) => new() { Name = name, Data = data };

    private static FieldNode Size(string cell) => Cell("size", cell);

    private static SegmentData Segment(string name, ObjectNode change) =>
        new() { Name = name, Objects = [new() { TID = SAMPLE, Nodes = [new ClassNode { ID = 1, Nodes = [change] }] }] };

    private SampleTemplate Overridden(int fileID, string[] playerSegments, params SegmentData?[] segments)
    {
        var sample = new TestTemplates().Add(new SampleTemplate { m_size = 5, m_faces = [1, 2, 3], m_entries = [new()] }, SAMPLE);
        var file = SerializerBridge.Copy(new SegmentDataAsset { ID = fileID, Segments = [.. segments] });
        new GameDataSheetManager(m_sheets, file).UpdateObject(sample, playerSegments);
        return sample;
    }
}
