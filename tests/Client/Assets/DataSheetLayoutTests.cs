using Platform.GameDataSheet;

namespace MORV.Tests;

public sealed class DataSheetLayoutTests
{
    [Fact]
    public void A_data_sheet_changes_the_component_at_the_root_of_a_layout_and_none_below_it()
    {
        using var app = App.Headless();
        var root = new SceneObject("Root");
        var below = new SceneObject("Below", root).Add<Dial>();
        var own = root.Add<Dial>();
        var definitions = new TestTemplates().Read<SheetTemplate>($$"""
            { m_objectDefinitions: [{ m_id: 1, m_typeName: '{{typeof(Dial).FullName}}', m_fields: [{ m_name: 'at', m_variableName: 'm_at' }] }] }
            """);
        var tree = new ObjectRootNode { TID = 9, Nodes = [new ClassNode { ID = 1, Nodes = [new FieldNode { Name = "at", Data = "4" }] }] };

        new GameDataSheetManager(definitions, new() { Segments = [new() { Name = "", Objects = [tree] }] }).UpdateObject(9, root, []);

        Assert.Equal((4, 0), (own.m_at, below.m_at));
    }

    private sealed class Dial : Component
    {
        public int m_at = 0;
    }
}
