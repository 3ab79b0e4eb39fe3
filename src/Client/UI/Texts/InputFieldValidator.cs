namespace MORV.Client;

/// <summary>Keeps characters that take two places, such as emoji, out of a text field.</summary>
public static class InputFieldValidator
{
    /// <summary>For <see cref="TextField.Validate"/>.</summary>
    public static Func<string, int, char, char> Get() => static (_, _, addedChar) => InputValidate(addedChar);

    /// <returns>The character, or '\0' to refuse it.</returns>
    public static char InputValidate(char addedChar) => char.IsSurrogate(addedChar) ? '\0' : addedChar;
}
