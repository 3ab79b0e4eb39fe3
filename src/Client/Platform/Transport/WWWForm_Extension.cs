using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>Reads the fields of a form.</summary>
public static class WWWForm_Extension
{
    /// <summary>Returns the fields in the encoding in which they are sent.</summary>
    [PublicAPI]
    public static string GetArgsString(this WebForm? form) =>
        string.Join('&', form?.Fields.Select(field => $"{Escape(field.Key)}={Escape(field.Value)}") ?? []);

    /// <summary>Returns the fields by name. If a name occurs twice, the last field is used.</summary>
    public static Dictionary<string, string> GetArgsTable(this WebForm? form)
    {
        var table = new Dictionary<string, string>();
        foreach (var (name, value) in form?.Fields ?? [])
            table[name] = value;
        return table;
    }

    /// <summary>Returns the fields as JSON. A value that begins with a brace is parsed as an object.</summary>
    [PublicAPI]
    public static JObject GetArgsJSON(this WebForm? form) => new(
        form.GetArgsTable().Select(field => new JProperty(field.Key, field.Value.StartsWith('{') ? JObject.Parse(field.Value) : field.Value)));

    private static string Escape(string text) => Uri.EscapeDataString(text).Replace("%20", "+");
}
