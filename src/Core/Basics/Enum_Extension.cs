using System.ComponentModel;
using System.Reflection;

/// <summary>Additional methods for enumerations, their members and attributes.</summary>
public static class Enum_Extension
{
    public static T? GetAttribute<T>(this Enum value) where T : Attribute =>
        value.GetType().GetField(value.ToString())?.GetCustomAttribute<T>();

    /// <summary>Returns the member's description, or its name if it has none.</summary>
    public static string GetDescription(this Enum value) => value.GetAttribute<DescriptionAttribute>()?.Description ?? value.ToString();

    /// <summary>Returns every member except 0 whose bits are all set.</summary>
    public static IEnumerable<T> GetFlags<T>(this T flags) where T : struct, Enum =>
        Enum.GetValues<T>().Where(member => !member.Equals(default(T)) && flags.HasFlag(member));

    /// <inheritdoc cref="GetFlags{T}(T)"/>
    public static IEnumerable<T> GetFlags<T>(ulong flags) where T : struct, Enum => ((T)Enum.ToObject(typeof(T), flags)).GetFlags();

    /// <summary>Like the overload for <c>ulong</c>. All bits of -1 are set.</summary>
    [PublicAPI]
    public static IEnumerable<T> GetFlags<T>(long flags) where T : struct, Enum => GetFlags<T>((ulong)flags);

    public static bool IsNameObsolete<T>(string name) where T : struct, Enum =>
        typeof(T).GetField(name)?.IsDefined(typeof(ObsoleteAttribute)) ?? false;

    /// <summary>Returns the highest value of all members.</summary>
    public static int Max<T>() where T : struct, Enum => Enum.GetValues<T>().Max(member => Convert.ToInt32(member));

    /// <summary>Parses a name, a number or a description, and distinguishes upper and lower case.</summary>
    public static bool TryParse<T>(string? value, out T result) where T : struct, Enum => TryParse(value, ignoreCase: false, out result);

    /// <summary>Parses a name, a number or a description.</summary>
    public static bool TryParse<T>(string? value, bool ignoreCase, out T result) where T : struct, Enum
    {
        if (Enum.TryParse(value, ignoreCase, out result))
            return true;
        var comparison = ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal;
        var described = Array.FindAll(Enum.GetValues<T>(), member => member.GetDescription().Equals(value, comparison));
        result = described.FirstOrDefault();
        return described is not [];
    }
}
