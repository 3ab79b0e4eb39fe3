using System.Collections;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

/// <summary>Creates templates from authored JSON: paths become ids, "$type" specifies the class, and "$like" provides default values.</summary>
/// <param name="report">
/// Receives all errors. If null, the first error is thrown, and entries whose class doesn't exist in this program are skipped.
/// </param>
public sealed class TemplateReader(ContentIndex index, ContentReport? report = null)
{
    private const string TYPE = "$type", LIKE = "$like", ID = "id";
    private const int MAX_LIKES = 16;

    private static readonly TemplateIDFieldAttribute sm_anyFile = new();

    private static readonly JsonMergeSettings sm_overriding =
        new() { MergeArrayHandling = MergeArrayHandling.Replace, MergeNullValueHandling = MergeNullValueHandling.Merge };

    private List<TemplateObject> m_made = [];

    internal List<ContentReference> References { get; } = [];

    internal List<IValidatable> Checked { get; } = [];

    /// <summary>Returns the templates that are defined inside the file, followed by the file's own template.</summary>
    public List<TemplateObject> ReadFile(string path) => Parse(path, new(path, "")) is { } json ? Read(json, path) : [];

    /// <inheritdoc cref="ReadFile"/>
    public List<TemplateObject> Read(JObject json, string path, Type? type = null)
    {
        m_made = [];
        ReadTemplate(json, type ?? typeof(TemplateObject), new(path, ""), path);
        return m_made;
    }

    /// <summary>Parses a file. The result may be cached and must not be modified.</summary>
    private JObject? Parse(string path, ContentPlace askedBy)
    {
        if (index.ParsedFiles?.GetValueOrDefault(path) is { } known)
            return known;
        try
        {
            using var reader = new JsonTextReader(new StreamReader(index.Open(path + ".json") ?? throw new FileNotFoundException()));
            reader.DateParseHandling = DateParseHandling.None;
            var parsed = JObject.Load(reader, new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
            index.ParsedFiles?.TryAdd(path, parsed);
            return parsed;
        }
        catch (Exception fault) when (fault is JsonException or IOException)
        {
            return Fail(askedBy, fault is IOException ? $"there is no file \"{path}\"" : fault.Message) as JObject;
        }
    }

    private int ReadTemplate(JObject json, Type type, ContentPlace place, string path)
    {
        if (ReadObject(json, type, place) is not TemplateObject template)
            return tid.NULL;
        template.Identify(index.IdOf(path), path);
        m_made.Add(template);
        return template.TID;
    }

    private object? ReadValue(JToken token, Type type, ContentPlace place, TemplateIDFieldAttribute? reference, JsonConverter? converter = null)
    {
        if (token.Type == JTokenType.Null)
            return null;
        if (reference is not null && (Nullable.GetUnderlyingType(type) ?? type) == typeof(int))
            return ReadReference(token, place, reference);
        var contract = DataContracts.Instance.ResolveContract(type);
        if (converter is null && contract.Converter is null && !ContentValueReader.CanRead(type))
        {
            switch (contract, token)
            {
                case (JsonArrayContract list, JArray items):
                    return ReadList(items, list, place, reference);
                case (JsonDictionaryContract map, JObject entries):
                    return ReadMap(entries, map, place, reference);
                case (JsonObjectContract, JObject fields):
                    return ReadObject(fields, Nullable.GetUnderlyingType(type) ?? type, place);
            }
        }
        try
        {
            return ContentValueReader.Read(token, type, converter);
        }
        catch (Exception fault) when (ContentValueReader.IsMismatch(fault))
        {
            return Fail(place, $"{token.ToString(Formatting.None)} isn't a valid {type.Name}: {fault.Message}");
        }
    }

    private int ReadReference(JToken token, ContentPlace place, TemplateIDFieldAttribute reference)
    {
        switch (token)
        {
            case JValue { Value: string path }:
                References.Add(new(place, path, reference));
                return index.IdOf(path);
            case JValue { Value: long id }:
                return (int)id;
            case JObject inPlace:
                var ownPath = $"{place.File}#{place.Field}";
                var isKnown = inPlace[TYPE] is not null || inPlace[LIKE] is not null || reference.Type is null;
                var made = ReadTemplate(inPlace, isKnown ? typeof(TemplateObject) : reference.Type!, place, ownPath);
                if (made != tid.NULL)
                    References.Add(new(place, ownPath, reference));
                return made;
            default:
                Fail(place, "must be the path of a file");
                return tid.NULL;
        }
    }

    private object ReadList(JArray items, JsonArrayContract contract, ContentPlace place, TemplateIDFieldAttribute? reference)
    {
        var itemType = contract.CollectionItemType!;
        var read = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        foreach (var (position, item) in items.Index())
        {
            if (item.Type == JTokenType.Null && itemType.IsAssignableTo(typeof(PolymorphicListEntry)))
                report?.Error(place.Item(position), "an empty entry does nothing");
            if (ReadValue(item, itemType, place.Item(position), reference) is var value && (value is not null || item.Type == JTokenType.Null))
                read.Add(value ?? (itemType.IsValueType ? Activator.CreateInstance(itemType) : null));
        }

        var type = contract.UnderlyingType;
        if (type.IsInstanceOfType(read))
            return read;
        if (type.IsArray)
            return new ArrayList(read).ToArray(itemType);
        var collection = DataContracts.Create(type.IsInterface ? contract.CreatedType : type);
        var add = typeof(ICollection<>).MakeGenericType(itemType).GetMethod("Add")!;
        foreach (var item in read)
            add.Invoke(collection, [item]);
        if (report is not null && collection is IValidatable part)
        {
            report.Remember(collection, place);
            Checked.Add(part);
        }
        return collection;
    }

    private IDictionary ReadMap(JObject entries, JsonDictionaryContract contract, ContentPlace place, TemplateIDFieldAttribute? reference)
    {
        var keyType = contract.DictionaryKeyType!;
        var valueType = contract.DictionaryValueType!;
        var type = contract.UnderlyingType.IsInterface ? typeof(Dictionary<,>).MakeGenericType(keyType, valueType) : contract.UnderlyingType;
        var map = (IDictionary)DataContracts.Create(type);
        foreach (var (name, token) in entries)
        {
            // If the keys are integers, they are the references, otherwise the values are.
            var keyReference = keyType == typeof(int) ? reference : null;
            var key = ReadValue(name, keyType, place.Item(name), keyReference);
            var value = ReadValue(token!, valueType, place.Item(name), keyReference is null ? reference : null);
            if (key is not null && value is not null)
                map[key] = value;
        }
        return map;
    }

    private object? ReadObject(JObject json, Type declared, ContentPlace place)
    {
        json = WithDefaults(json, place);
        if (ClassOf(json, declared, place) is not { } type)
            return null;
        var made = DataContracts.Create(type);
        var members = ((JsonObjectContract)DataContracts.Instance.ResolveContract(type)).Properties;
        foreach (var (name, token) in json)
        {
            if (name is TYPE || (name is ID && made is TemplateObject))
                continue;
            if ((members.GetProperty(name, StringComparison.Ordinal) ?? members.FirstOrDefault(it => HasFormerName(it, name))) is { } member)
                ReadMember(token!, member, made, place.Member(name));
            else
                Fail(place.Member(name), $"{type.Name} has no such field; it has {string.Join(", ", members)}");
        }
        if (report is not null)
            NoteForCheck(made, members, place);
        return made;
    }

    private static bool HasFormerName(JsonProperty member, string name) =>
        member.AttributeProvider!.GetAttributes(inherit: false).OfType<FormerNameAttribute>().Any(former => former.Name == name);

    /// <summary>Sets a member. If the value can't be read, the default is kept; an explicit null replaces it.</summary>
    private void ReadMember(JToken token, JsonProperty member, object target, ContentPlace place)
    {
        var value = ReadValue(token, member.PropertyType!, place, DataContracts.ReferenceOf(member), member.Converter);
        if (value is not null || (token.Type == JTokenType.Null && !member.PropertyType!.IsValueType))
            member.ValueProvider!.SetValue(target, value);
    }

    private void NoteForCheck(object made, JsonPropertyCollection members, ContentPlace place)
    {
        report!.Remember(made, place);
        if (made is IValidatable part)
            Checked.Add(part);
        foreach (var member in members.Where(member => DataContracts.ReferenceOf(member) is { Required: true }))
        {
            if (member.ValueProvider!.GetValue(made) is null or 0 or ICollection { Count: 0 })
                Fail(place.Member(member.PropertyName!), "is required; write the path of a file");
        }
        foreach (var member in members)
        {
            foreach (var marker in member.AttributeProvider!.GetAttributes(inherit: false).OfType<IFieldCheck>())
                Checked.Add(new MarkedField(marker, made, member));
        }
    }

    private JObject WithDefaults(JObject json, ContentPlace place, int depth = 0)
    {
        if (json[LIKE] is not { } like)
            return json;
        var own = (JObject)json.DeepClone();
        own.Remove(LIKE);
        if (depth == MAX_LIKES)
            return Fail(place, $"the files named by \"{LIKE}\" refer to each other in a circle") as JObject ?? own;

        var merged = new JObject();
        foreach (var path in like is JArray several ? several.Select(item => item.ToString()) : [like.ToString()])
            merged.Merge(path.EndsWith('/') ? ReadFolder(path, place, depth) : ReadDefaults(path, place, depth), sm_overriding);
        merged.Merge(own, sm_overriding);
        return merged;
    }

    private JObject ReadDefaults(string path, ContentPlace place, int depth)
    {
        References.Add(new(place.Member(LIKE), path, sm_anyFile));
        return WithDefaults(Parse(path, place.Member(LIKE)) ?? [], place, depth + 1);
    }

    /// <summary>Reads all files in a folder as defaults. Their lists are combined; any other field may only occur in one of them.</summary>
    private JObject ReadFolder(string folder, ContentPlace place, int depth)
    {
        var joined = new JObject();
        var files = index.Paths.Where(path => path.StartsWith(folder, StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToList();
        if (files.Count == 0)
            Fail(place.Member(LIKE), $"there is no file in \"{folder}\"");
        foreach (var file in files)
        {
            foreach (var (name, value) in ReadDefaults(file, place, depth))
            {
                if (joined[name] is null)
                    joined[name] = value;
                else if (joined[name] is JArray list && value is JArray more)
                    list.Merge(more);
                else
                    Fail(new(file, name), $"another file in \"{folder}\" sets this field, too");
            }
        }
        return joined;
    }

    private Type? ClassOf(JObject json, Type declared, ContentPlace place)
    {
        if ((string?)json[TYPE] is not { } name)
            return declared.IsAbstract ? Fail(place, $"\"$type\" must say which kind of {declared.Name} this is") as Type : declared;
        var type = name == declared.Name ? declared : TypeNames.Find(name);
        if (type is null)
            report?.Error(place.Member(TYPE), $"there is no class {name}");
        else if (!declared.IsAssignableFrom(type))
            return Fail(place.Member(TYPE), $"{name} isn't a kind of {declared.Name}") as Type;
        return type;
    }

    private object? Fail(ContentPlace place, string why)
    {
        if (report is null)
            throw new ContentException($"{place}: {why}");
        report.Error(place, why);
        return null;
    }

    private sealed class MarkedField(IFieldCheck marker, object owner, JsonProperty member) : IValidatable
    {
        public void Check(ContentReport report) => marker.Check(report, owner, member.PropertyName!, member.ValueProvider!.GetValue(owner));
    }
}
