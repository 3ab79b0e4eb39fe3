using System.Reflection;
using System.Text;

namespace MORV.Client;

/// <summary>Holds all console commands by name, and runs typed lines.</summary>
public static partial class CSRCommandProcessor
{
    private const BindingFlags OWN_METHODS = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<string, Command> sm_commandMap = [];

    static CSRCommandProcessor() => AppStatics.OnReset(UnregisterAllCommands);

    /// <summary>By lower-case name, in the order of registration.</summary>
    public static IReadOnlyDictionary<string, Command> CommandMap => sm_commandMap;

    /// <summary>Registers all marked methods of the object, including inherited ones.</summary>
    /// <returns>False if any method was refused. The others are registered all the same.</returns>
    public static bool RegisterCommands(object? owner) => owner is not null && RegisterCommands(owner.GetType(), owner);

    /// <summary>Registers the marked static methods.</summary>
    /// <inheritdoc cref="RegisterCommands(object)"/>
    public static bool RegisterCommands(Type type) => RegisterCommands(type, null);

    /// <inheritdoc cref="RegisterCommands(object)"/>
    public static bool RegisterCommands(Type type, object? owner) =>
        ForAll(type, owner, (method, attribute) => RegisterCommand(NameOf(method, attribute), method, owner, attribute));

    /// <returns>False if the name is taken or disabled, if there is nothing to call, or if a parameter's type doesn't suit its kind.</returns>
    public static bool RegisterCommand(string name, MethodInfo? method, object? owner, CSRCommandAttribute attribute)
    {
        var key = name.ToLowerInvariant();
        if (CSRCommandSettings.Current?.IsCommandDisabled(key) == true || sm_commandMap.ContainsKey(key)
            || method is null || (owner is null && !method.IsStatic))
        {
            return false;
        }

        var parameters = method.GetParameters();
        var kinds = new CSRParameter[parameters.Length];
        for (var i = 0; i < kinds.Length; i++)
        {
            kinds[i] = parameters[i].GetCustomAttributes<CSRParameter>().FirstOrDefault() ?? new CSRParameter();
            if (!kinds[i].Accepts(parameters[i].ParameterType))
                return false;
            kinds[i].Bind(parameters[i]);
            kinds[i].RegisterCommandName(name);
        }
        sm_commandMap[key] = new(attribute, method, method.IsStatic ? null : owner, kinds.Length == 0 ? null : kinds);
        return true;
    }

    [PublicAPI]
    public static bool UnregisterCommands(object? owner) => owner is not null && UnregisterCommands(owner.GetType(), owner);

    [PublicAPI]
    public static bool UnregisterCommands(Type type) => UnregisterCommands(type, null);

    public static bool UnregisterCommands(Type type, object? owner) =>
        ForAll(type, owner, (method, attribute) => UnregisterCommand(NameOf(method, attribute)));

    public static bool UnregisterCommand(string name) => sm_commandMap.Remove(name.ToLowerInvariant());

    public static void UnregisterAllCommands() => sm_commandMap.Clear();

    /// <summary>
    /// Splits a line into words, which are separated by blanks only. A word that begins with a double quote extends to the next one, or to
    /// the end of the line. The first word is the command's name. It is returned in lower case and without leading slashes.
    /// </summary>
    public static List<string> SeparateInputs(string line)
    {
        var words = new List<string>();
        for (var at = 0; at < line.Length;)
        {
            if (line[at] == ' ')
            {
                at++;
                continue;
            }

            var isQuoted = line[at] == '"';
            var start = isQuoted ? at + 1 : at;
            var end = line.IndexOf(isQuoted ? '"' : ' ', start);
            if (end < 0)
                end = line.Length;
            words.Add(line[start..end]);
            at = end + 1;
        }

        if (words.Count > 0)
            words[0] = words[0].ToLowerInvariant().TrimStart('/');
        return words;
    }

    /// <summary>Lists the commands in the console.</summary>
    /// <param name="showUsage">True for names and descriptions, false for all details.</param>
    /// <param name="searchPattern">A part of the names; null or empty for all commands.</param>
    public static void PrintCommands(bool showUsage, string? searchPattern)
    {
        var isSearch = !string.IsNullOrEmpty(searchPattern);
        var text = new StringBuilder(isSearch ? $"Search results for {searchPattern}:\n" : $"Commands : Count - {sm_commandMap.Count}\n");
        foreach (var (name, command) in sm_commandMap)
        {
            if (!isSearch || name.Contains(searchPattern!, StringComparison.OrdinalIgnoreCase))
                text.Append(showUsage ? $"[{command.CommandName}] {command.m_attribute.m_description}" : command.ToString()).Append('\n');
        }
        CSR.SubSys.Status(text.ToString());
    }

    private static string NameOf(MethodInfo method, CSRCommandAttribute attribute) =>
        string.IsNullOrEmpty(attribute.m_command) ? method.Name : attribute.m_command;

    /// <summary>
    /// Calls an action for each marked method, and continues if one is refused. Private methods of base classes are included. An overridden
    /// method counts once.
    /// </summary>
    private static bool ForAll(Type type, object? owner, Func<MethodInfo, CSRCommandAttribute, bool> act)
    {
        var binding = OWN_METHODS | (owner is null ? BindingFlags.Static : BindingFlags.Instance);
        var seen = new HashSet<MethodInfo>();
        var isWhole = true;
        for (var declaring = type; declaring is not null; declaring = declaring.BaseType)
        {
            foreach (var method in declaring.GetMethods(binding).Where(method => seen.Add(method.GetBaseDefinition())))
            {
                foreach (var attribute in method.GetCustomAttributes<CSRCommandAttribute>())
                    isWhole &= act(method, attribute);
            }
        }
        return isWhole;
    }

    /// <summary>A console command: a method that can be called by its name.</summary>
    public readonly struct Command(CSRCommandAttribute attribute, MethodInfo method, object? owner, CSRParameter[]? parameters)
    {
        public readonly CSRCommandAttribute m_attribute = attribute;
        public readonly MethodInfo m_methodInfo = method;

        /// <summary>Null if the method is static.</summary>
        public readonly object? m_methodObject = owner;

        /// <summary>One for each of the method's parameters; null if it has none.</summary>
        public readonly CSRParameter[]? m_parameters = parameters;

        public string CommandName => NameOf(m_methodInfo, m_attribute);

        public string Category => string.IsNullOrEmpty(m_attribute.m_category) ? "No Category" : m_attribute.m_category;

        public string? URL => string.IsNullOrEmpty(m_attribute.m_docsURL) ? null : m_attribute.m_docsURL;

        public override string ToString() =>
            $"Command - Name[{CommandName}] , MethodInfo[{m_methodInfo}] , MethodObject[{m_methodObject}] , Attribute[{m_attribute}]";
    }

    /// <summary>The outcome of a line, described for the developer.</summary>
    public readonly struct CommandResult(CommandResult.ReturnType returnType, string result)
    {
        public readonly ReturnType m_returnType = returnType;
        public readonly string m_result = result;

        /// <summary>If the result is a warning, the command has been run all the same.</summary>
        public enum ReturnType { SUCCESS, WARNING, ERROR }

        public override string ToString() => $"CommandResult - Return[{m_returnType}] , Result[{m_result}]";
    }
}
