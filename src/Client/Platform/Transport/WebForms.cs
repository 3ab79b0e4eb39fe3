using System.IO.Compression;

namespace Platform.Networking;

/// <summary>Helpers for the engine's forms and transfers.</summary>
public static class WebForms
{
    public static WebForm Of(params (string Name, string Value)[] fields) =>
        Of(fields.Select(field => KeyValuePair.Create(field.Name, field.Value)));

    public static WebForm Of(IEnumerable<KeyValuePair<string, string>> fields)
    {
        var form = new WebForm();
        foreach (var (name, value) in fields)
            form.Add(name, value);
        return form;
    }

    /// <summary>Returns the text of a response that is compressed with gzip.</summary>
    [PublicAPI]
    public static string DecompressResponse(byte[] bytes)
    {
        using var reader = new StreamReader(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress));
        return reader.ReadToEnd();
    }

    /// <summary>Sends a transfer and waits for it. If it isn't done afterwards, it has timed out.</summary>
    /// <param name="seconds">0 for no limit.</param>
    public static IEnumerator SendWithin(this Transfer transfer, float seconds)
    {
        var end = seconds > 0 ? Clock.RealNow + seconds : double.MaxValue;
        transfer.Send();
        while (!transfer.IsDone && Clock.RealNow <= end)
            yield return null;
    }
}
