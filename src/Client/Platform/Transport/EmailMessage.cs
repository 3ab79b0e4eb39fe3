namespace Platform.Networking;

/// <summary>A mail that the player's own mail program is asked to begin.</summary>
public sealed class EmailMessage(string? subject, string? body)
{
    public string Subject { get; } = subject ?? "";

    public string Body { get; } = body ?? "";

    public static string EscapeEmailText(string text) => Uri.EscapeDataString(text);

    /// <returns>False: no program took it.</returns>
    public bool Send(params IEnumerable<string>? recipients) => Device.OpenMail(AddressFor(recipients ?? []));

    /// <summary>A recipient is escaped too: a "?" in one would add fields of its own.</summary>
    internal string AddressFor(IEnumerable<string> recipients)
    {
        var to = string.Join(';', recipients.Select(recipient => EscapeEmailText(recipient).Replace("%40", "@")));
        return $"mailto:{to}?subject={EscapeEmailText(Subject)}&body={EscapeEmailText(Body)}";
    }
}
