using System.Diagnostics.CodeAnalysis;

[PublicAPI]
public static class Array_Extension
{
    /// <summary>Fills the array with new objects.</summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? Populate<T>(this T[]? array) where T : new()
    {
        for (var i = 0; i < array?.Length; i++)
            array[i] = new();
        return array;
    }
}
