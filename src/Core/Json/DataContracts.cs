using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

/// <summary>Defines which members of a class are data: fields named <c>m_…</c>, and public auto-properties with a setter.</summary>
public sealed class DataContracts : DefaultContractResolver
{
    internal const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Func<object>> sm_creators = [];
    private static readonly ConcurrentDictionary<JsonProperty, TemplateIDFieldAttribute> sm_references = [];

    public static DataContracts Instance { get; } = new();

    /// <summary>Creates an object with a constructor that can be called without arguments. If there is none, all fields are empty.</summary>
    public static object Create(Type type) => CreatorOf(type)();

    /// <summary>Returns the member's attribute if it refers to other files, or null.</summary>
    public static TemplateIDFieldAttribute? ReferenceOf(JsonProperty member) => sm_references.GetValueOrDefault(member);

    /// <summary>PERF: analyses these classes and their contents in advance, as this takes longer than reading. Safe on any thread.</summary>
    public void Preload(IEnumerable<Type> types)
    {
        var left = new Queue<Type>(types);
        var known = new HashSet<Type>();
        while (left.TryDequeue(out var type))
        {
            if (!known.Add(type))
                continue;
            foreach (var held in HeldBy(ResolveContract(type)).OfType<Type>())
                left.Enqueue(held);
        }
    }

    protected override List<MemberInfo> GetSerializableMembers(Type objectType)
    {
        // In tuples, pairs and vectors all fields are data.
        if (objectType.Namespace?.StartsWith("System") == true)
            return base.GetSerializableMembers(objectType);
        var members = new List<MemberInfo>();
        for (var type = objectType; type is not null; type = type.BaseType)
            members.InsertRange(0, type.GetMembers(OWN).Where(IsData).ExceptBy(members.Select(it => it.Name), it => it.Name).ToList());
        return members;
    }

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (member is FieldInfo or PropertyInfo { CanWrite: true })
            property.Readable = property.Writable = true;
        // Lists are read back as the declared type, so only their entries need a "$type".
        if (typeof(IEnumerable).IsAssignableFrom(property.PropertyType))
            property.TypeNameHandling ??= TypeNameHandling.None;
        if (member.GetCustomAttribute<TemplateIDFieldAttribute>() is { } reference)
            sm_references[property] = reference;
        return property;
    }

    // PERF: compiling accessors would take longer than they save during the start.
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);

    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        var contract = base.CreateObjectContract(objectType);
        if (objectType is { IsAbstract: false } && objectType.Namespace?.StartsWith("System") != true && contract.OverrideCreator is null)
        {
            contract.DefaultCreator = CreatorOf(objectType);
            contract.DefaultCreatorNonPublic = false;
        }
        return contract;
    }

    internal static bool IsData(MemberInfo member) => member switch
    {
        _ when member.IsDefined(typeof(JsonIgnoreAttribute)) || member.IsDefined(typeof(NonSerializedAttribute)) => false,
        FieldInfo or PropertyInfo when member.IsDefined(typeof(JsonPropertyAttribute)) => true,
        FieldInfo field => field.Name.StartsWith("m_") && !typeof(Delegate).IsAssignableFrom(field.FieldType),
        PropertyInfo { CanWrite: true, GetMethod: { IsPublic: true } getter } => getter.IsDefined(typeof(CompilerGeneratedAttribute)),
        _ => false,
    };

    private static IEnumerable<Type?> HeldBy(JsonContract contract) => contract switch
    {
        JsonObjectContract record => record.Properties.Where(property => !property.Ignored).Select(property => property.PropertyType),
        JsonArrayContract list => [list.CollectionItemType],
        JsonDictionaryContract table => [table.DictionaryValueType],
        _ => [],
    };

    private static Func<object> CreatorOf(Type type) => sm_creators.GetOrAdd(type, static type =>
    {
        var constructor = type.GetConstructors(OWN).OrderBy(it => it.GetParameters().Length)
            .FirstOrDefault(it => it.GetParameters().All(MayBeLeftOut));
        if (constructor is null)
            return () => RuntimeHelpers.GetUninitializedObject(type);
        // PERF: invoking the constructor would generate code for it, which takes longer than it saves during the start.
        if (constructor.GetParameters() is [])
            return () => Activator.CreateInstance(type, nonPublic: true)!;
        object?[] arguments = [.. constructor.GetParameters().Select(WhenLeftOut)];
        return () => constructor.Invoke(arguments);
    });

    private static object? WhenLeftOut(ParameterInfo parameter) =>
        parameter.IsOptional ? parameter.DefaultValue : Array.CreateInstanceFromArrayType(parameter.ParameterType, 0);

    private static bool MayBeLeftOut(ParameterInfo parameter) => parameter.IsOptional || parameter.IsDefined(typeof(ParamArrayAttribute));
}
