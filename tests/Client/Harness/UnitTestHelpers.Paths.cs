using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Platform.UnitTestFramework.Tools;

// Parses paths, and follows them from object to object.
public static partial class UnitTestHelpers
{
    private static readonly HashSet<char> SmartStringAccessorBounds = ['\'', '"'];

    private static string BackingFieldOf(string property) => $"<{property}>k__BackingField";

    private static bool IsBackingField(FieldInfo field) => field.Name.StartsWith('<');

    /// <summary>Splits a path at its dots, except for those in brackets, which belong to the key there.</summary>
    private static List<string> VariableParser(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return [];

        List<string> steps = [];
        var step = new StringBuilder();
        var depth = 0;
        foreach (var letter in path)
        {
            if (letter == '.' && depth == 0)
            {
                steps.Add(step.ToString());
                step.Clear();
                continue;
            }
            step.Append(letter);
            depth += letter switch { '[' => 1, ']' => -1, _ => 0 };
            if (depth < 0)
                break;
        }
        steps.Add(step.ToString());
        FailIf(depth != 0, $"'{path}' was not able to be parsed correctly. Check '.', '[', ']' syntax.");
        steps.ForEach(CheckBracketSyntax);
        return steps;
    }

    private static void CheckBracketSyntax(string step)
    {
        var open = step.IndexOf('[');
        var close = step.LastIndexOf(']');
        if (open < 0 && close < 0)
            return;

        FailIf(open < 0 || close < 0, "Correct syntax for variable name is to have both '[' and ']'.");
        FailIf(open + 1 >= close, "Opening bracket must come before closing bracket. And there must be at least one character between brackets.");
        FailIf(open == 0, "Opening bracket cannot be the first character of the string");
        FailIf(close != step.Length - 1, "Closing bracket must be the last character of the string");
        CheckBracketSyntax(step[(open + 1)..close]);
    }

    /// <param name="target">Receives the object that has the member.</param>
    /// <param name="element">
    /// Receives the element that the path ends in, if <paramref name="status"/> becomes <see cref="NestedInfoStatus.ReturnObject"/>.
    /// </param>
    /// <returns>The field, the property or the requested method. Null if nothing was found, or if the path ends in an element.</returns>
    private static MemberInfo? FindNestedInfo(
        ref object? target, Type type, IReadOnlyList<string> steps, ref NestedInfoStatus status, out Element? element)
    {
        element = null;
        foreach (var (index, step) in steps.Index())
        {
            if (step.Length == 0)
                return null;

            element = AccessBracket(target, type, step);
            var member = FindVariable(type, step);
            if (index == steps.Count - 1)
            {
                if (status == NestedInfoStatus.ReturnMethod)
                    return FindMethod(ref target, type, step, member as FieldInfo);
                if (member is null && element is not null)
                    status = NestedInfoStatus.ReturnObject;
                return member;
            }

            if (element?.Value is { } found)
            {
                target = found;
                type = found.GetType();
                continue;
            }
            if (member is null || !TryRead(member, ref target))
                return null;
            type = target?.GetType() ?? (member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType);
        }
        return null;
    }

    private static MethodInfo? FindMethod(ref object? target, Type type, IReadOnlyList<string> steps)
    {
        var status = NestedInfoStatus.ReturnMethod;
        return (MethodInfo?)FindNestedInfo(ref target, type, steps, ref status, out _);
    }

    /// <param name="field">A field of that name, which may hold a delegate.</param>
    private static MethodInfo? FindMethod(ref object? target, Type type, string name, FieldInfo? field)
    {
        if (field is null)
            return FindMember(type, each => each.GetMethod(name, sm_unifiedBindingFlag));
        return IsTypeDelegate(field.FieldType) is true && TryRead(field, ref target) ? field.FieldType.GetMethod("Invoke") : null;
    }

    /// <summary>For an auto-property, returns the field behind it, which can always be written.</summary>
    private static MemberInfo? FindVariable(Type type, string name)
    {
        var property = FindMember(type, each => each.GetProperty(name, sm_unifiedBindingFlag));
        return (property is null ? null : type.FindField(BackingFieldOf(name), sm_unifiedBindingFlag))
            ?? type.FindField(name, sm_unifiedBindingFlag)
            ?? (MemberInfo?)property;
    }

    /// <returns>Null if there is no such member, or if a class has several with that name.</returns>
    private static T? FindMember<T>(Type? type, Func<Type, T?> find) where T : MemberInfo
    {
        try
        {
            for (; type is not null; type = type.BaseType)
            {
                if (find(type) is { } found)
                    return found;
            }
        }
        catch (AmbiguousMatchException)
        {
        }
        return null;
    }

    private static bool TryRead(MemberInfo member, ref object? target)
    {
        try
        {
            target = Read(member, target);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    /// <summary>Returns the element that a step such as <c>m_list[2]</c> refers to. Null if there is none, or if the step has no brackets.</summary>
    private static Element? AccessBracket(object? target, Type type, string step)
    {
        var open = step.IndexOf('[');
        if (target is null || open < 0 || type.FindField(step[..open], sm_unifiedBindingFlag) is not { } field)
            return null;
        try
        {
            return AccessEnumerator(field.GetValue(target), KeyOf(target, type, step[(open + 1)..^1]));
        }
        catch (Exception error) when (error is FormatException or InvalidCastException or OverflowException)
        {
            return null;
        }
    }

    /// <summary>A single word is the key itself, with or without quotation marks. A path is followed, and its value is the key.</summary>
    private static object? KeyOf(object target, Type type, string accessor)
    {
        if (accessor.Length > 1 && SmartStringAccessorBounds.Contains(accessor[0]) && SmartStringAccessorBounds.Contains(accessor[^1]))
            return accessor[1..^1];

        var steps = VariableParser(accessor);
        var status = NestedInfoStatus.GetObject;
        return steps.Count > 1 ? FindNestedObject(target, type, steps, ref status)
            : accessor.Contains('[') ? AccessBracket(target, type, accessor)?.Value
            : accessor;
    }

    private static Element? AccessEnumerator(object? collection, object? key)
    {
        if (key is null)
            return null;
        if (collection is IList list)
        {
            var position = Convert.ToInt32(key, CultureInfo.InvariantCulture);
            return position >= 0 && position < list.Count ? new(() => list[position], value => list[position] = value) : null;
        }
        if (collection is not IDictionary dictionary || collection.GetType().GetGenericArguments() is not [var keyType, _])
            return null;

        key = keyType.IsInstanceOfType(key) ? key : Convert.ChangeType(key, keyType, CultureInfo.InvariantCulture);
        return dictionary.Contains(key) ? new(() => dictionary[key], value => dictionary[key] = value) : null;
    }

    private sealed class Element(Func<object?> read, Action<object?> write)
    {
        public object? Value
        {
            get => read();
            set => write(value);
        }
    }
}
