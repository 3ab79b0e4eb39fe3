using System.Diagnostics.CodeAnalysis;

public static class Array_Extension
{
    /// <summary>Puts a new object into every place.</summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? Populate<T>(this T[]? array) where T : new()
    {
        for (var i = 0; i < array?.Length; i++)
            array[i] = new();
        return array;
    }
}
