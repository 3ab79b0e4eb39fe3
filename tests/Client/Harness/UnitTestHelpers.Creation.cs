using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Platform.UnitTestFramework.Tools;

// Creates objects for tests. The result is null if the values don't fit.
public static partial class UnitTestHelpers
{
    private const BindingFlags ANY_CONSTRUCTOR = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Uses the constructor that fits the values, even if it isn't public.</summary>
    public static object? CreateTypeInstance(Type? type, IReadOnlyList<object?>? arguments) => arguments?.Contains(null) is false
        ? CreateTypeInstance(type, [.. arguments.Select(argument => argument!.GetType())], arguments)
        : null;

    /// <param name="argumentTypes">Must not be null, but has no effect: the constructor is chosen by the values.</param>
    public static object? CreateTypeInstance(Type? type, IReadOnlyList<Type>? argumentTypes, IReadOnlyList<object?>? arguments)
    {
        if ((IsTypeClass(type) is not true && IsTypeStruct(type) is not true) || argumentTypes is null || arguments is null)
            return null;
        try
        {
            return Activator.CreateInstance(type!, ANY_CONSTRUCTOR, null, [.. arguments], CultureInfo.InvariantCulture);
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <param name="listType">An array type, or a generic definition such as <c>typeof(List&lt;&gt;)</c>.</param>
    /// <param name="elementType">The exact class of each element. In an array of numbers, null becomes 0.</param>
    public static IList? CreateIListInstance(Type? listType, Type? elementType, IList? elements)
    {
        if (IsTypeIList(listType) is not true || listType!.IsInterface || elementType is null || elements is null || !AreAll(elementType, elements))
            return null;

        if (listType.IsGenericTypeDefinition)
        {
            var list = (IList)Activator.CreateInstance(listType.MakeGenericType(elementType))!;
            foreach (var element in elements)
                list.Add(element);
            return list;
        }
        if (listType.GetElementType() is not { } ownType)
            return null;
        var array = Array.CreateInstance(ownType, elements.Count);
        for (var i = 0; i < elements.Count; i++)
            array.SetValue(elements[i], i);
        return array;
    }

    /// <param name="pairs">Each holds a key and its value.</param>
    public static IDictionary? CreateIDictionaryInstance(Type? dictionaryType, Type? keyType, Type? valueType, IReadOnlyList<IList>? pairs) =>
        pairs?.All(pair => pair.Count == 2) is true
            ? CreateIDictionaryInstance(
                dictionaryType, keyType, valueType, pairs.Select(pair => pair[0]).ToList(), pairs.Select(pair => pair[1]).ToList())
            : null;

    /// <param name="dictionaryType">A generic definition such as <c>typeof(Dictionary&lt;,&gt;)</c>.</param>
    public static IDictionary? CreateIDictionaryInstance(Type? dictionaryType, Type? keyType, Type? valueType, IList? keys, IList? values)
    {
        if (IsTypeIDictionary(dictionaryType) is not true || dictionaryType!.IsInterface || keyType is null || valueType is null)
            return null;
        if (keys is null || values is null || keys.Count != values.Count || keys.Contains(null))
            return null;
        if ((!keyType.IsValueType && !AreAll(keyType, keys)) || (!valueType.IsValueType && !AreAll(valueType, values)))
            return null;

        var type = dictionaryType.IsGenericTypeDefinition ? dictionaryType.MakeGenericType(keyType, valueType) : dictionaryType;
        var dictionary = (IDictionary)Activator.CreateInstance(type)!;
        for (var i = 0; i < keys.Count; i++)
            dictionary.Add(keys[i]!, values[i]);
        return dictionary;
    }

    /// <summary>Creates a delegate for the same method of another object.</summary>
    public static Delegate? CreateDelegateInstance(Type delegateType, object? target, Delegate? source) =>
        source is null ? null : CreateDelegateInstance(delegateType, target, source.Method);

    /// <param name="path">The path to a method of the object, or of an object that it holds.</param>
    public static Delegate? CreateDelegateInstance(Type delegateType, object? target, string? path) =>
        target is null ? null : CreateDelegateInstance(delegateType, target, target.GetType(), path);

    /// <inheritdoc cref="CreateDelegateInstance(Type, object, string)"/>
    public static Delegate? CreateDelegateInstance(Type delegateType, object? target, Type type, string? path) =>
        FindMethod(ref target, type, VariableParser(path)) is { } method ? CreateDelegateInstance(delegateType, target, method) : null;

    private static Delegate? CreateDelegateInstance(Type delegateType, object? target, MethodInfo method)
    {
        if (target is null && !method.IsStatic)
            return null;
        try
        {
            return Delegate.CreateDelegate(delegateType, method.IsStatic ? null : target, method);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    /// <summary>Whether each element is null or of exactly this class.</summary>
    private static bool AreAll(Type type, IList elements) => elements.Cast<object?>().All(element => element is null || element.GetType() == type);
}
