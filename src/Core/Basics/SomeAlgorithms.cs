public static class SomeAlgorithms
{
    /// <summary>Only blanks: tabs and line breaks stay.</summary>
    public static string RemoveWhiteSpaces(string text) => text.Replace(" ", "");
}
