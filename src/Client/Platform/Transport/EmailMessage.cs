namespace Platform.Networking;

/// <summary>An email that is opened in the player's own email program.</summary>
public sealed class EmailMessage(string? subject, string? body)
{
    public string Subject { get; } = subject ?? "";

    public string Body { get; } = body ?? "";

    public static string EscapeEmailText(string text) => Uri.EscapeDataString(text);

    /// <returns>False if no email program could be opened.</returns>
    public bool Send(params IEnumerable<string>? recipients) => Device.OpenMail(AddressFor(recipients ?? []));

    /// <summary>Returns the mailto address. The recipients are escaped too, because a "?" in one of them could add fields.</summary>
    internal string AddressFor(IEnumerable<string> recipients)
    {
        var to = string.Join(';', recipients.Select(recipient => EscapeEmailText(recipient).Replace("%40", "@")));
        return $"mailto:{to}?subject={EscapeEmailText(Subject)}&body={EscapeEmailText(Body)}";
    }
}
