using Newtonsoft.Json.Serialization;
using Platform.GameDataSheet;

namespace MORV.Tests;

/// <summary>Each row of the data sheets changes a template, for a segment that players can belong to.</summary>
public sealed class DataSheetsMakeADifference : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var definitions = content.Get<SheetTemplate>(SheetTemplate.FACTORY_FILE_PATH);
        var timed = content.Get<SegmentDefinitions>("settings/SegmentDefinitions").TimedSegments.Select(segment => segment?.Name);
        if (!SerializerBridge.TryFromJson(content.Index.ReadText(SegmentDataAsset.FILE_PATH), out SegmentDataAsset? data) || data is null)
        {
            report.Error(SegmentDataAsset.FILE_PATH, "isn't a valid data file");
            return;
        }

        var sheets = new GameDataSheetManager(definitions, data);
        foreach (var segment in data.Segments.OfType<SegmentData>())
        {
            if (!timed.Append(SegmentData.DEFAULT_SEGMENT).Contains(segment.Name))
                report.Error(SegmentDataAsset.FILE_PATH, $"settings/SegmentDefinitions.json has no segment \"{segment.Name}\", so nobody is ever in it");
            foreach (var row in segment.Objects.OfType<ObjectRootNode>())
            {
                if (FaultOf(row, segment.Name!) is { } fault)
                    report.Error(SegmentDataAsset.FILE_PATH, $"\"{segment.Name}\", \"{row.Name}\": {fault}");
            }
        }

        string? FaultOf(ObjectRootNode row, string segment)
        {
            if (row.Name is null || !content.Index.Has(row.Name))
                return "its Name must be the path of a file";
            if (row.TID != content.Index.IdOf(row.Name))
                return $"its TID must be {content.Index.IdOf(row.Name)}";
            // The fields of a layout can only be tested in the game.
            if (content.Find<TemplateObject>(row.TID) is not { } authored)
                return null;
            var changed = new ContentLibrary(content.Index, template => sheets.UpdateObject(template, [segment])).Find<TemplateObject>(row.TID);
            if (Written(changed!) != Written(authored))
                return null;
            return definitions.FindObjectDefinition(authored.GetType()) is { } known
                ? $"it changes nothing. Its class has the ID {known.ID} and the fields "
                    + string.Join(", ", known.FieldsIncludingInBaseObjectDefinitions().Select(NameOf))
                : $"no sheet can change a {authored.GetType().Name}: mark its fields";
        }
    }

    /// <summary>Returns the field's name with the id of the class whose objects it holds.</summary>
    private static string NameOf(FieldDefinition field) =>
        (field.ObjectDefinition ?? field.GenericObjectDefinition) is { } held ? $"{field.Name} ({held.Name}: {held.ID})" : field.Name;

    private static string Written(TemplateObject template) => string.Join('\n',
        ((JsonObjectContract)DataContracts.Instance.ResolveContract(template.GetType())).Properties
            .Select(field => SerializerBridge.ToJson(field.ValueProvider!.GetValue(template))));
}
