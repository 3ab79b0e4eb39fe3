using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;
using Xunit.Sdk;

namespace Platform.UnitTestFramework.Tools;

/// <summary>
/// Gives tests access to private members, by paths such as <c>"m_rollOutcome.FaceIndex"</c>, <c>"m_entries[2].m_name"</c> or
/// <c>"m_prices['amber']"</c>. Misuse fails the test.
/// </summary>
/// <remarks>If a public member or a screen shows the same, use that instead.</remarks>
public static partial class UnitTestHelpers
{
    private static readonly BindingFlags sm_unifiedBindingFlag =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    private static readonly Lock sm_accessNestedObjectLock = new();

    /// <summary>What a path is used for, and what it has led to.</summary>
    private enum NestedInfoStatus
    {
        None,
        GetObject,
        SetObject,

        /// <summary>The path ended in an element of a collection, not in a member.</summary>
        ReturnObject,

        ReturnMethod,

        /// <summary>The member exists, but is null.</summary>
        ReturnValueNull,
    }

    public static T GetVariable<T>(object? target, string? path)
    {
        FailIf(target is null, "GetVariable cannot accept null as input parameters.");
        return GetVariable<T>(target, target.GetType(), path);
    }

    /// <param name="target">If null, only static members can be accessed.</param>
    /// <param name="type">The class in which the search begins. It continues in the base classes, and includes their private members.</param>
    public static T GetVariable<T>(object? target, Type? type, string? path) => Get<T>(nameof(GetVariable), target, type, path);

    /// <inheritdoc cref="GetVariable{T}(object, string)"/>
    public static T GetProperty<T>(object? target, string? path)
    {
        FailIf(target is null, "GetProperty cannot accept null as input parameters.");
        return GetProperty<T>(target, target.GetType(), path);
    }

    /// <inheritdoc cref="GetVariable{T}(object, Type, string)"/>
    public static T GetProperty<T>(object? target, Type? type, string? path) => Get<T>(nameof(GetProperty), target, type, path);

    public static void SetVariable(object? target, string? path, object? value) =>
        Set(nameof(SetVariable), target, target?.GetType(), path, value);

    /// <inheritdoc cref="GetVariable{T}(object, Type, string)"/>
    public static void SetVariable(object? target, Type? type, string? path, object? value) =>
        Set(nameof(SetVariable), target, type, path, value);

    public static void SetProperty(object? target, string? path, object? value) =>
        Set(nameof(SetProperty), target, target?.GetType(), path, value);

    /// <inheritdoc cref="GetVariable{T}(object, Type, string)"/>
    public static void SetProperty(object? target, Type? type, string? path, object? value) =>
        Set(nameof(SetProperty), target, type, path, value);

    /// <summary>Doesn't find methods with overloads. Can also call a delegate that is stored in a field.</summary>
    /// <returns>Also null if the method returns nothing.</returns>
    public static object? InvokeMethod(object? target, string? path, params object?[] arguments)
    {
        FailIf(target is null, "'InvokeMethod' cannot accept null as input parameters.");
        return InvokeMethod(target, target.GetType(), path, arguments);
    }

    /// <inheritdoc cref="InvokeMethod(object, string, object[])"/>
    public static object? InvokeMethod(object? target, Type? type, string? path, params object?[] arguments)
    {
        var steps = VariableParser(path);
        FailIf(type is null || steps.Count == 0, "'InvokeNestedMethod' cannot accept null as input parameters.");

        var method = FindMethod(ref target, type, steps);
        FailIf(method is null, "Method was not found. Please check input values.");
        FailIf(target is null && !method.IsStatic, "Method was not static but object was null. Object can only be null if method is static.");
        try
        {
            return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, CultureInfo.InvariantCulture);
        }
        catch (Exception error)
        {
            throw FailException.ForFailure($"Exception, '{error}' was caught.\n{error.Message}");
        }
    }

    public static bool? IsPropertyAutomatic(object? target, string? path) =>
        target is null ? null : IsPropertyAutomatic(target, target.GetType(), path);

    /// <returns>Also true for a plain field. Null if there is no such member.</returns>
    public static bool? IsPropertyAutomatic(object? target, Type? type, string? path)
    {
        var status = NestedInfoStatus.GetObject;
        return type is null ? null : FindNestedInfo(ref target, type, VariableParser(path), ref status, out _) switch
        {
            null => null,
            var member => member is FieldInfo,
        };
    }

    private static T Get<T>(string operation, object? target, Type? type, string? path)
    {
        FailIf(type is null || string.IsNullOrEmpty(path), $"'{operation}' cannot accept null as input parameters.");
        var steps = VariableParser(path);
        var status = NestedInfoStatus.GetObject;
        var value = FindNestedObject(target, type, steps, ref status);
        FailIf(value is null && status != NestedInfoStatus.ReturnValueNull, NotFound(steps));
        return ConvertTo<T>(value);
    }

    private static void Set(string operation, object? target, Type? type, string? path, object? value)
    {
        FailIf(type is null || string.IsNullOrEmpty(path), $"'{operation}' cannot accept null as input parameters.");
        var steps = VariableParser(path);
        var status = NestedInfoStatus.SetObject;
        FailIf(FindNestedObject(target, type, steps, ref status, value) is null, NotFound(steps));
    }

    private static T ConvertTo<T>(object? value)
    {
        if (value is T || (value is null && default(T) is null))
            return (T)value!;
        try
        {
            return (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture)!;
        }
        catch (InvalidCastException)
        {
            throw FailException.ForFailure($"Casting final object to type T, '{typeof(T).Name}', failed.");
        }
    }

    /// <returns>
    /// The value, or true after setting it. Null if nothing was found, or if <paramref name="status"/> says that the member is null.
    /// </returns>
    private static object? FindNestedObject(
        object? target, Type type, IReadOnlyList<string> steps, ref NestedInfoStatus status, object? newValue = null)
    {
        var isSetting = status == NestedInfoStatus.SetObject;
        var member = FindNestedInfo(ref target, type, steps, ref status, out var element);
        if (member is null && status != NestedInfoStatus.ReturnObject)
            return null;

        if (member is not null)
            CheckThatItCanBeReached(member, target);
        lock (sm_accessNestedObjectLock)
        {
            try
            {
                if (isSetting)
                {
                    Write(member, element, target, newValue);
                    return true;
                }
                var value = member is null ? element!.Value : Read(member, target);
                status = value is null ? NestedInfoStatus.ReturnValueNull : NestedInfoStatus.None;
                return value;
            }
            catch (Exception)
            {
                return null;
            }
        }
    }

    private static void CheckThatItCanBeReached(MemberInfo member, object? target)
    {
        if (member is FieldInfo field)
        {
            var isBacking = IsBackingField(field);
            FailIf(field is { IsStatic: true, IsInitOnly: true } && !isBacking, $"'{field.Name}' is a static readonly field. "
                + "Compiler inlining data causes unexpected behavior. 'static readonly variable' is not supported.");
            var what = isBacking ? "Automatic Property" : "Variable";
            FailIf(target is null && !field.IsStatic, $"{what} was not static but object was null. Object can only be null if {what} is static.");
        }
        FailIf(target is null && member is PropertyInfo { GetMethod.IsStatic: false },
            "Non-Automatic Property was not static but object was null. Object can only be null if property is static.");
    }

    private static object? Read(MemberInfo member, object? target) =>
        member is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)member).GetValue(target);

    private static void Write(MemberInfo? member, Element? element, object? target, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(target, value);
        else if (member is PropertyInfo property)
            property.SetValue(target, value);
        else
            element!.Value = value;
    }

    private static string NotFound(IEnumerable<string> steps) =>
        $"There was a problem finding nested object. Please check 'a_pathToVariable'.\n'{string.Join('.', steps)}'";

    private static void FailIf([DoesNotReturnIf(true)] bool isWrong, string message)
    {
        if (isWrong)
            throw FailException.ForFailure(message);
    }
}
