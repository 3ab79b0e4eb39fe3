using System.Text;
using System.Text.Json;

namespace MORV.Client;

/// <summary>Enables the console in a developer's game. Without it there is neither a button nor any command.</summary>
public static class DeveloperConsole
{
    private static readonly JsonReaderOptions sm_lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Must be called before the managers are created. It updates the list of templates in the configuration file in the data folder. All
    /// other settings are kept, such as disabled commands or a disabled console. A file that can't be read isn't changed, and there is no
    /// console then.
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
    /// Lists each template under its own class and under every base class, because parameters look up their exact type. If two templates
    /// have the same name, the first one is used. Templates in higher folders therefore come first: a hero comes before the opponent
    /// modelled on them.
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

    /// <summary>PERF: reads only the beginning of the file, because this is done for all content at each start.</summary>
    private static Type? ClassOf(string path, ContentIndex content)
    {
        if (content.ReadBytes(path + AssetPath.JSON_EXT) is not { } json)
            return null;
        var reader = new Utf8JsonReader(json, sm_lenient);
        string? like = null;
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var isType = reader.ValueTextEquals("$type");
            var isLike = reader.ValueTextEquals("$like");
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
