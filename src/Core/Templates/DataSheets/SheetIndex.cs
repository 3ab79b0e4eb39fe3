using System.Reflection;

namespace Platform.GameDataSheet;

/// <summary>All definitions, both from the file and from marked classes, linked to the program's classes and to each other.</summary>
internal sealed class SheetIndex
{
    public SheetIndex(List<SheetDefinition> sheets, List<ObjectDefinition> listed)
    {
        Sheets = [.. sheets];
        listed.ForEach(Add);
        foreach (var type in TypeExtension.OwnTypes.Where(type => !type.ContainsGenericParameters))
            DefinitionOf(type);
        foreach (var definition in Definitions)
            definition.Initialize(this);
        foreach (var sheet in Sheets)
            sheet.Initialize(this);
    }

    public List<SheetDefinition> Sheets { get; }

    public List<ObjectDefinition> Definitions { get; } = [];

    public Dictionary<int, ObjectDefinition> ByID { get; } = [];

    public Dictionary<Type, ObjectDefinition> ByType { get; } = [];

    public List<string> Errors { get; } = [];

    private void Add(ObjectDefinition definition)
    {
        Definitions.Add(definition);
        if (!ByID.TryAdd(definition.ID, definition))
            Errors.Add($"{definition.TypeName} has the same id as {ByID[definition.ID].TypeName}");
        if (definition.ResolvedType is { } type)
            ByType.TryAdd(type, definition);
        else
            Errors.Add($"Failed to get type {definition.TypeName}");
    }

    /// <summary>Returns the definition of a class. It has one if it is marked, has marked fields, or derives from a class that has one.</summary>
    private ObjectDefinition? DefinitionOf(Type? type)
    {
        if (type is null)
            return null;
        if (ByType.TryGetValue(type, out var known))
            return known;

        // Generic base classes can't be referred to by name, so their fields are treated as the class's own.
        var fields = MarkedFieldsOf(type).ToList();
        var parent = type.BaseType;
        for (; parent is { IsGenericType: true }; parent = parent.BaseType)
            fields.AddRange(MarkedFieldsOf(parent));
        var marker = type.GetCustomAttribute<DataSheetObjectAttribute>(inherit: false);
        var baseDefinition = DefinitionOf(parent);
        if (marker is null && baseDefinition is null && fields.Count == 0)
            return null;

        var definition = new ObjectDefinition(type, marker, baseDefinition?.ID ?? 0, fields);
        Add(definition);
        if (marker is DataSheetAttribute sheet)
            Sheets.Add(new(sheet, definition.ID, type.GetCustomAttributes<DataSheetListLayoutAttribute>()));
        return definition;
    }

    private static IEnumerable<FieldDefinition> MarkedFieldsOf(Type type)
    {
        var takesAll = type.GetCustomAttribute<DataSheetObjectAttribute>(inherit: false) is { AllFields: true };
        return type.GetFields(DataContracts.OWN)
            .Where(field => field.IsDefined(typeof(DataSheetFieldAttribute)) || (takesAll && DataContracts.IsData(field)))
            .Select(field => new FieldDefinition(field));
    }
}
