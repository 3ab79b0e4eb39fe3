[PublicAPI]
public static class SomeAlgorithms
{
    /// <summary>Removes spaces, but not tabs or line breaks.</summary>
    public static string RemoveWhiteSpaces(string text) => text.Replace(" ", "");
}
