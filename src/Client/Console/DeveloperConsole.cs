using System.Text;
using System.Text.Json;

namespace MORV.Client;

/// <summary>Gives a developer's game its console. Without this there is none: no button, no commands.</summary>
public static class DeveloperConsole
{
    private static readonly JsonReaderOptions sm_lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Before the managers are made. The list of templates is written anew into the data folder; what the file says besides, be it
    /// commands that are switched off or no console at all, stays as it is. So does a file that can't be read: then there is no console.
    /// </summary>
    public static void Install()
    {
        var file = Path.Combine(Device.DataFolder, CSRCommandSettings.CSR_CONFIG_FILE_NAME);
        var config = File.Exists(file) ? CSRCommandSettings.CSRConfig.Parse(File.ReadAllText(file)) : new() { m_enabled = true };
        config?.m_templateInfos = ListTemplates(AssetFactory.Instance.Assets);
        if (config is not null)
            SafeFile.Write(file, Encoding.UTF8.GetBytes(config.ToString()));

        CSRCommandSettings.Folder = Device.DataFolder;
        if (ApplicationSettings.HasInstance)
            CSRCommandSettings.Current?.Load();
        CSRManager.ForgetWhetherEnabled();
    }

    /// <summary>
    /// Each once for its own class and once for every class above: a parameter's type must be met exactly. Of two with one name the first
    /// is meant, and that is the one in the higher folder: the hero, and not the opponent that is made like them.
    /// </summary>
    private static List<CSRCommandSettings.CSRConfig.TemplateInfo> ListTemplates(ContentIndex content)
    {
        var templates = content.TemplatePaths.AsParallel().Select(path => (Path: path, Type: ClassOf(path, content))).ToList();
        return
        [
            .. from template in templates.OrderBy(template => template.Path.Count(letter => letter == '/')).ThenBy(template => template.Path, StringComparer.Ordinal)
               from type in WithBases(template.Type)
               select new CSRCommandSettings.CSRConfig.TemplateInfo(
                   content.IdOf(template.Path), type.FullName!, template.Path[(template.Path.LastIndexOf('/') + 1)..]),
        ];
    }

    private static IEnumerable<Type> WithBases(Type? type)
    {
        for (; type is not null && type != typeof(TemplateObject) && type.IsAssignableTo(typeof(TemplateObject)); type = type.BaseType)
            yield return type;
    }

    /// <summary>PERF: looks at the head of the file only, since it is done for all of the content at each start.</summary>
    private static Type? ClassOf(string path, ContentIndex content)
    {
        if (content.ReadBytes(path + AssetPath.JSON_EXT) is not { } json)
            return null;
        var reader = new Utf8JsonReader(json, sm_lenient);
        string? like = null;
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var (isType, isLike) = (reader.ValueTextEquals("$type"), reader.ValueTextEquals("$like"));
            reader.Read();
            if (isType)
                return TypeNames.Find(reader.GetString()!);
            if (isLike && reader.TokenType == JsonTokenType.StartArray)
                reader.Read();
            if (isLike && reader.TokenType == JsonTokenType.String)
                like = reader.GetString();
            while (reader.CurrentDepth > 1)
                reader.Read();
            reader.Skip();
        }
        return like is null ? null : ClassOf(like, content);
    }
}
