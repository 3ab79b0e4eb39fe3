using System.IO.Compression;

namespace Platform.Networking;

/// <summary>Small helps with the engine's forms and transfers.</summary>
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

    /// <summary>The text of an answer that is packed as gzip.</summary>
    public static string DecompressResponse(byte[] bytes)
    {
        using var reader = new StreamReader(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress));
        return reader.ReadToEnd();
    }

    /// <summary>Sends it and waits; if it isn't done afterwards, the time was up.</summary>
    /// <param name="seconds">0: no limit.</param>
    public static IEnumerator SendWithin(this Transfer transfer, float seconds)
    {
        var end = seconds > 0 ? Clock.RealNow + seconds : double.MaxValue;
        transfer.Send();
        while (!transfer.IsDone && Clock.RealNow <= end)
            yield return null;
    }
}
