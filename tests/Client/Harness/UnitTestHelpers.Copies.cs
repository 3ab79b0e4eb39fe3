using System.Collections;
using System.Reflection;

namespace Platform.UnitTestFramework.Tools;

// Copies whole objects, and saves a singleton's state while a test changes it.
public static partial class UnitTestHelpers
{
    private const BindingFlags INSTANCE_MEMBERS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<Type, Dictionary<string, object?>> sm_singletons = [];

    /// <summary>
    /// If two fields share an object, each gets a copy of its own. The private fields of base classes aren't copied, so they have the
    /// values that the constructor sets.
    /// </summary>
    /// <exception cref="ArgumentException">An object refers back to itself, or can't be copied.</exception>
    public static object? DeepCopy(object? value) => DeepCopy(value, []);

    /// <summary>Saves the state of a singleton for <see cref="RestoreSingleton"/>. Saves nothing if there is no instance.</summary>
    /// <param name="overwrite">False keeps a state that was saved before.</param>
    public static void SaveSingleton<T>(bool overwrite = false) where T : class
    {
        if (sm_singletons.ContainsKey(typeof(T)) && !overwrite)
            return;

        sm_singletons.Remove(typeof(T));
        if (DeepCopySingleton(GetVariable<T?>(null, typeof(Singleton<T>), "sm_instance")) is { } state)
            sm_singletons[typeof(T)] = state;
    }

    public static void RestoreSingleton<T>() where T : class
    {
        if (!sm_singletons.TryGetValue(typeof(T), out var state))
            return;
        DeepPasteSingleton(Singleton<T>.Instance, state);
        sm_singletons.Remove(typeof(T));
    }

    /// <summary>Discards the states that were never restored, at the end of a run.</summary>
    private static void PrintUnrestoredSingletons() => sm_singletons.Clear();

    /// <param name="above">The objects that are being copied. To meet one of them again would mean an endless recursion.</param>
    private static object? DeepCopy(object? value, List<object> above)
    {
        if (value is null or ValueType or string)
            return value;
        if (value is Delegate callback)
            return callback.Clone();
        if (value is Array { Rank: > 1 })
            throw new ArgumentException("Unknown type");

        if (above.Exists(other => ReferenceEquals(other, value)))
            throw new ArgumentException($"a {value.GetType().Name} leads back to itself");
        above.Add(value);
        var copy = value switch
        {
            Array array => CopyArray(array, above),
            IDictionary dictionary when value.GetType().IsGenericType => CopyDictionary(dictionary, above),
            _ => CopyObject(value, above),
        };
        above.RemoveAt(above.Count - 1);
        return copy;
    }

    private static Array CopyArray(Array array, List<object> above)
    {
        var copy = (Array)array.Clone();
        if (array.GetType().GetElementType() is { IsValueType: true })
            return copy;
        for (var i = 0; i < array.Length; i++)
            copy.SetValue(DeepCopy(array.GetValue(i), above), i);
        return copy;
    }

    /// <summary>Copies entry by entry. A copy of the dictionary's own fields would share the entries.</summary>
    private static object? CopyDictionary(IDictionary dictionary, List<object> above)
    {
        var type = dictionary.GetType();
        var copy = (IDictionary)(type.GetProperty("Comparer") is { } comparer
            ? Activator.CreateInstance(type, comparer.GetValue(dictionary))
            : CreateInstanceWithAnyConstructor(type))!;
        foreach (DictionaryEntry entry in dictionary)
            copy.Add(DeepCopy(entry.Key, above)!, DeepCopy(entry.Value, above));
        return copy;
    }

    /// <summary>Objects that can't be created, such as a comparer or a type, are shared.</summary>
    private static object CopyObject(object value, List<object> above)
    {
        if (CreateInstanceWithAnyConstructor(value.GetType()) is not { } copy)
            return value;

        foreach (var field in value.GetType().GetFields(INSTANCE_MEMBERS))
        {
            if (field.GetValue(value) is { } held)
                field.SetValue(copy, DeepCopy(held, above));
        }
        return copy;
    }

    /// <summary>Uses the first public constructor, with the default values of its parameters.</summary>
    private static object? CreateInstanceWithAnyConstructor(Type? type)
    {
        if (type?.GetConstructors() is not [var constructor, ..])
            return null;

        var arguments = constructor.GetParameters().Select(parameter =>
            parameter.HasDefaultValue && parameter.DefaultValue is { } value ? value
            : parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType)
            : null);
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. arguments], null);
    }

    private static Dictionary<string, object?>? DeepCopySingleton(object? singleton)
    {
        if (singleton is null)
            return null;

        var state = new Dictionary<string, object?>();
        foreach (var field in FieldsToKeep(singleton))
            state[field.Name] = DeepCopy(field.GetValue(singleton));
        foreach (var property in PropertiesToKeep(singleton))
            state[property.Name] = DeepCopy(property.GetValue(singleton));
        return state;
    }

    /// <summary>Stops at the first member that is missing from the state.</summary>
    private static void DeepPasteSingleton(object? singleton, Dictionary<string, object?>? state)
    {
        if (singleton is null || state is not { Count: > 0 })
            return;

        foreach (var field in FieldsToKeep(singleton))
        {
            if (!state.TryGetValue(field.Name, out var value))
                return;
            field.SetValue(singleton, value);
        }
        foreach (var property in PropertiesToKeep(singleton))
        {
            if (!state.TryGetValue(property.Name, out var value))
                return;
            if (property.CanWrite)
                property.SetValue(singleton, value);
        }
    }

    private static IEnumerable<FieldInfo> FieldsToKeep(object singleton) =>
        singleton.GetType().GetFields(sm_unifiedBindingFlag).Where(field => field is { IsInitOnly: false, IsLiteral: false });

    private static IEnumerable<PropertyInfo> PropertiesToKeep(object singleton) => singleton.GetType().GetProperties(sm_unifiedBindingFlag)
        .Where(property => property.CanRead && property.DeclaringType!.GetField(BackingFieldOf(property.Name), sm_unifiedBindingFlag) is not null);
}
