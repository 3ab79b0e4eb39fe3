using System.Reflection;

namespace MORV.Tests;

/// <summary>Lets tests fill the private fields of templates.</summary>
public static class Authoring
{
    /// <summary>Sets a field as the template's file would, and returns the template.</summary>
    public static T With<T>(this T template, string field, object? value) where T : class
    {
        var type = template.GetType();
        while (type is not null)
        {
            if (type.GetField(field, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly) is { } found)
            {
                found.SetValue(template, value);
                return template;
            }
            type = type.BaseType;
        }
        throw new ArgumentException($"{template.GetType().Name} has no field {field}.");
    }

    /// <inheritdoc cref="With{T}(T, string, object)"/>
    public static T With<T, TItem>(this T template, string field, List<TItem> value) where T : class => template.With(field, (object)value);
}
