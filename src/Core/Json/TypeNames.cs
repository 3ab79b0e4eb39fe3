using System.Collections.Concurrent;
using System.Reflection;
using Newtonsoft.Json.Serialization;

/// <summary>Allows all concrete subclasses or implementations to be named in a <c>"$type"</c>.</summary>
[MeansImplicitUse(ImplicitUseTargetFlags.WithInheritors)]
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface)]
public sealed class TaggedAttribute : Attribute;

/// <summary>The complete list of classes that JSON may name. No other class is ever created from a name.</summary>
public static class TypeNames
{
    /// <summary>Follows the class name regardless of the actual assembly, so that classes can be moved between projects.</summary>
    public const string MODULE = "MORV";

    private static readonly ConcurrentDictionary<string, Type> sm_types = [];
    private static readonly HashSet<Assembly> sm_assemblies = [];

    public static IEnumerable<Type> All => sm_types.Values.Distinct();

    internal static ISerializationBinder Binder { get; } = new JsonTypeAbstractorClient();

    /// <summary>Registers the classes of an assembly. Every program must do this first for all of its assemblies.</summary>
    public static void Add(Assembly assembly)
    {
        lock (sm_assemblies)
        {
            if (!sm_assemblies.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes().Where(IsTagged))
            {
                if (!sm_types.TryAdd(type.Name, type))
                    throw new InvalidOperationException($"{type} and {sm_types[type.Name]} have the same name, so JSON can't tell them apart");
                sm_types[type.FullName!] = type;
            }
        }
    }

    /// <param name="name">The class name, either with its namespace, as in messages, or without, as in content files.</param>
    public static Type? Find(string name) => sm_types.GetValueOrDefault(name);

    /// <summary>Finds any class of the game by its full name. Only for names that are shipped with the game, never for received ones.</summary>
    internal static Type? FindAuthored(string fullName)
    {
        lock (sm_assemblies)
            return fullName == "" ? null : sm_assemblies.Select(it => it.GetType(fullName)).Append(Find(fullName)).OfType<Type>().FirstOrDefault();
    }

    private static bool IsTagged(Type type) =>
        type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false }
        && (type.IsDefined(typeof(TaggedAttribute), inherit: true) || type.GetInterfaces().Any(face => face.IsDefined(typeof(TaggedAttribute))));
}
