using Platform.GameDataSheet;

namespace MORV.Tests;

public sealed class SegmentTemplatesTests
{
    [Fact]
    public void A_product_list_that_is_changed_for_one_segment_stays_the_same_for_everybody_else()
    {
        var definitions = new TestTemplates().Read<SheetTemplate>("""
            { "m_objectDefinitions": [
              { "m_id": 1, "m_typeName": "MORV.Shared.ItemFactory", "m_fields": [{ "m_name": "creators", "m_variableName": "m_creators" }] } ] }
            """);
        var boxes = new ObjectRootNode
        {
            TID = TestContent.Id("skus/boxes"),
            Nodes = [new ClassNode { ID = 1, Nodes = [new ListNode { Name = "creators", Size = 0 }] }],
        };
        var sheets = new GameDataSheetManager(definitions, new() { Segments = [new() { Name = "without-boxes", Objects = [boxes] }] });
        var content = new ContentLibrary(TestContent.Library.Index);

        Assert.False(KnowsBoxes(new SegmentTemplates(content, sheets, ["without-boxes"])));
        Assert.True(KnowsBoxes(content));

        static bool KnowsBoxes(ITemplateSource templates) =>
            templates.Find<ItemFactory>(ItemFactory.ROOT_TID)!.Indexed(templates).GetCreator("ZL-MORV2-BOX-GOLD") is not null;
    }
}
