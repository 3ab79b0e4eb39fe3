using System.Collections.Concurrent;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

/// <summary>Every concrete class below this base or interface may be named in a <c>"$type"</c>.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface)]
public sealed class TaggedAttribute : Attribute;

/// <summary>The closed table of classes that JSON can name. Nothing else is ever made from a name.</summary>
public static class TypeNames
{
    /// <summary>Stands after the name whatever the assembly, so a class can move between projects.</summary>
    public const string MODULE = "MORV";

    private static readonly ConcurrentDictionary<string, Type> sm_types = [];
    private static readonly HashSet<Assembly> sm_assemblies = [];

    public static IEnumerable<Type> All => sm_types.Values.Distinct();

    internal static ISerializationBinder Binder { get; } = new ClosedBinder();

    /// <summary>Each program does this first, for the assemblies that it has.</summary>
    public static void Add(Assembly assembly)
    {
        lock (sm_assemblies)
        {
            if (!sm_assemblies.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes().Where(IsTagged))
            {
                if (!sm_types.TryAdd(type.Name, type))
                    throw new InvalidOperationException($"{type} and {sm_types[type.Name]} have one name: JSON can't tell them apart");
                sm_types[type.FullName!] = type;
            }
        }
    }

    /// <param name="name">With its namespace, as on the wire, or without, as in content.</param>
    public static Type? Find(string name) => sm_types.GetValueOrDefault(name);

    /// <summary>Any class of the game, by its full name. Only for names that the game itself ships, never for what arrives.</summary>
    internal static Type? FindAuthored(string fullName)
    {
        lock (sm_assemblies)
            return fullName == "" ? null : sm_assemblies.Select(it => it.GetType(fullName)).Append(Find(fullName)).OfType<Type>().FirstOrDefault();
    }

    private static bool IsTagged(Type type) =>
        type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false }
        && (type.IsDefined(typeof(TaggedAttribute), inherit: true) || type.GetInterfaces().Any(face => face.IsDefined(typeof(TaggedAttribute))));

    private sealed class ClosedBinder : ISerializationBinder
    {
        public Type BindToType(string? assemblyName, string typeName) =>
            Find(typeName) ?? throw new JsonSerializationException($"{typeName} is no class that JSON may name");

        public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
        {
            if (Find(serializedType.FullName!) is null)
                throw new JsonSerializationException($"{serializedType} could not be read back: mark its base [Tagged]");
            (assemblyName, typeName) = (MODULE, serializedType.FullName);
        }
    }
}
