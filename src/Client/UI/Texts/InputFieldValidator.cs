namespace MORV.Client;

/// <summary>Rejects characters that consist of two code units, such as emoji, in text fields.</summary>
public static class InputFieldValidator
{
    /// <summary>Returns a function for <see cref="TextField.Validate"/>.</summary>
    public static Func<string, int, char, char> Get() => static (_, _, addedChar) => InputValidate(addedChar);

    /// <returns>The character, or '\0' to refuse it.</returns>
    public static char InputValidate(char addedChar) => char.IsSurrogate(addedChar) ? '\0' : addedChar;
}
