using System.Globalization;
using System.Reflection;

namespace MORV.Client;

/// <summary>A type that the console can create from a single word. It needs a constructor without parameters.</summary>
public interface IStringConvertible
{
    /// <returns>The converted value. The instance itself only does the conversion.</returns>
    object? ConvertFromString(string text);
}

/// <summary>Converts a word of a console line into a value, or returns an error message of one line. Nothing here throws.</summary>
public static class StringConversion
{
    private delegate object? Conversion(Type type, string text, out string error);

    private static readonly Conversion[] sm_conversions =
        [TryGetObjectUsingPrimitive, TryGetObjectUsingStringConvertible, TryGetObjectUsingReflection, TryGetObjectUsingManualDefines];

    /// <param name="error">Empty if the value is valid.</param>
    public static object? TryGetObjectFromString(Type type, string text, out string error)
    {
        error = "";
        if (type == typeof(string))
            return text;

        object? value = null;
        foreach (var convert in sm_conversions)
        {
            value = convert(type, text, out error);
            if (value is not null || error.Length > 0)
                break;
        }
        if (error.Length == 0 && !IsObjectOfType(value, type))
            error = $"Unknown - Object type retrieved[{value}] is not of type[{type}]";
        return value;
    }

    /// <summary>Converts Booleans, numbers and characters. Numbers have a decimal point, whatever the country.</summary>
    public static object? TryGetObjectUsingPrimitive(Type type, string text, out string error)
    {
        error = "";
        if (!type.IsPrimitive)
            return null;

        object? value = null;
        try
        {
            value = Type.GetTypeCode(type) switch
            {
                TypeCode.Boolean => text.ToLowerInvariant() switch
                {
                    "1" or "t" or "true" => true,
                    "0" or "f" or "false" => false,
                    _ => null,
                },

                // Thousands separators aren't allowed, otherwise "0,5" would be read as 5.
                TypeCode.Single => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture),
                TypeCode.Double => double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture),
                _ => Convert.ChangeType(text, type, CultureInfo.InvariantCulture),
            };
        }
        catch (Exception fault)
        {
            error = $"IsPrimitive Exception - {fault.Message}";
        }
        return Checked("IsPrimitive", value, type, ref error);
    }

    public static object? TryGetObjectUsingStringConvertible(Type type, string text, out string error)
    {
        error = "";
        return type.IsAssignableTo(typeof(IStringConvertible)) ? GetIStringConvertibleObject(type, text, out error) : null;
    }

    /// <summary>Uses a static method of the type: "ConvertFromString", or otherwise "Parse".</summary>
    public static object? TryGetObjectUsingReflection(Type type, string text, out string error)
    {
        const BindingFlags STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        error = "";
        foreach (var name in (string[])[nameof(IStringConvertible.ConvertFromString), "Parse"])
        {
            // Dates are also written in the same way in every country.
            var takesCulture = type.GetMethod(name, STATICS, [typeof(string), typeof(IFormatProvider)]);
            if ((takesCulture ?? type.GetMethod(name, STATICS, [typeof(string)])) is not { } method)
                continue;
            object? value = null;
            try
            {
                object[] arguments = takesCulture is null ? [text] : [text, CultureInfo.InvariantCulture];
                value = method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
            }
            catch (Exception fault)
            {
                error = $"Reflection.{name} Exception - {fault.Message}";
            }
            return Checked("Reflection.ConvertFromString", value, type, ref error);
        }
        return null;
    }

    /// <summary>For types that can't be converted from text by themselves.</summary>
    public static object? TryGetObjectUsingManualDefines(Type type, string text, out string error)
    {
        error = "";
        return type == typeof(Vector3) ? ConvertToVector3(text, out error) : null;
    }

    public static object? GetIStringConvertibleObject(Type type, string text, out string error)
    {
        error = "";
        object? value = null;
        try
        {
            if (Activator.CreateInstance(type) is IStringConvertible reader)
                value = reader.ConvertFromString(text);
            else
                error = $"Unable to create instance of IStringConvertible[{type}]";
        }
        catch (MissingMethodException)
        {
            error = $"Unable to create instance of IStringConvertible[{type}]";
        }
        catch (Exception fault)
        {
            error = $"IStringConvertible Exception - {(fault.InnerException ?? fault).Message}";
        }
        return Checked("IStringConvertible", value, type, ref error);
    }

    /// <summary>Reads three numbers separated by commas, with or without parentheses.</summary>
    /// <returns>Zero if there is an error.</returns>
    public static Vector3 ConvertToVector3(string text, out string error)
    {
        error = "ConvertToVector3 - String is null";
        if (string.IsNullOrEmpty(text))
            return default;

        var trimmed = text.Trim(' ', '(', ')');
        var parts = trimmed.Split(',');
        if (parts.Length != 3)
        {
            error = $"ConvertToVector3 - Splitting trimmedString[{trimmed}] into args does not create 3 args, argCount[{parts.Length}]";
            return default;
        }

        var vector = Vector3.Zero;
        for (var axis = 0; axis < parts.Length; axis++)
        {
            if (TryGetObjectUsingPrimitive(typeof(float), parts[axis], out error) is not float number)
                return default;
            vector[axis] = number;
        }
        return vector;
    }

    /// <summary>False for null.</summary>
    public static bool IsObjectOfType(object? value, Type type) => type.IsInstanceOfType(value);

    private static object? Checked(string way, object? value, Type type, ref string error)
    {
        if (error.Length == 0 && !IsObjectOfType(value, type))
            error = $"{way} supported for type[{type}] but object retrieved is not valid[{value}]";
        return value;
    }
}
