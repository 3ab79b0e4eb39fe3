using System.Diagnostics.CodeAnalysis;
using static MORV.Client.CSRCommandProcessor.CommandResult.ReturnType;

namespace MORV.Client;

// Parses a typed line and calls the command.
public static partial class CSRCommandProcessor
{
    private const string DEFAULT = "<default>", RANDOM = "<random>";

    /// <summary>Runs a line. All errors, even exceptions in the command itself, are reported in the result.</summary>
    public static CommandResult ProcessCommand(string? line)
    {
        if (string.IsNullOrEmpty(line))
            return new(ERROR, "Null or Empty string");
        if (SeparateInputs(line) is not [var name, .. var arguments])
            return new(ERROR, $"Unable to retrieve a command argument for input[{line}]");
        if (!sm_commandMap.TryGetValue(name, out var command))
            return new(ERROR, $"No command for arg[{name}]");
        if (!command.m_methodInfo.IsStatic && command.m_methodObject is null or EngineObject { IsDestroyed: true })
            return new(ERROR, $"Method object is null for - {command.CommandName}");

        var parameters = command.m_methodInfo.GetParameters();
        var values = new object?[parameters.Length];
        var warnings = new List<string>();
        var argument = 0;
        var parameter = 0;
        for (; parameter < parameters.Length; parameter++)
        {
            var wanted = parameters[parameter];
            if (wanted.ParameterType.IsAssignableTo(typeof(CSRCommandAttribute)))
            {
                if (!wanted.ParameterType.IsInstanceOfType(command.m_attribute))
                {
                    return new(ERROR, $"CSRCommandAttribute - Unable to convert attribute[{command.m_attribute}] to type[{wanted.ParameterType}]"
                        + $" - Command[{command.CommandName}]");
                }
                values[parameter] = command.m_attribute;
            }
            else if (argument < arguments.Count)
            {
                var text = arguments[argument++];
                if (!TryConvert(command.m_parameters![parameter], text, warnings, out values[parameter], out var error))
                {
                    return new(ERROR,
                        $"Cannot convert arg[{text}] to type[{wanted.ParameterType}] - Error[{error}] - Command[{command.CommandName}]");
                }
            }
            else if (wanted.IsOptional)
            {
                values[parameter] = wanted.DefaultValue;
            }
            else
            {
                break;
            }
        }

        if (argument < arguments.Count || parameter < parameters.Length)
        {
            return new(ERROR, $"Parsing arguments[{line}] failed to match params. argIndex[{argument}] argCount[{arguments.Count}] ; "
                + $"paramIndex[{parameter}] paramCount[{parameters.Length}] ; Command[{command.CommandName}]");
        }
        return Call(command, values) is { } fault
            ? new(ERROR, $"Exception[{fault.Message}] invoking method for Command[{command.CommandName}]")
            : warnings.Count > 0
                ? new(WARNING, $"Command [{command.CommandName}]\n{string.Join('\n', warnings)}")
                : new(SUCCESS, $"Successfully used input[{line}] to call Command[{command.CommandName}]");
    }

    /// <summary>Loads the lists in which the line's arguments will be looked up. Lists from a service take a while.</summary>
    /// <returns>Whether all the lists are available.</returns>
    public static bool TryLoadLists(string line)
    {
        if (SeparateInputs(line) is not [var name, .. var arguments] || !sm_commandMap.TryGetValue(name, out var command))
            return true;
        var missing = (command.m_parameters ?? []).Take(arguments.Count).OfType<CSRParameterEnumerable>().Where(list => !list.HasValues).ToList();
        missing.ForEach(list => list.Refresh(null));
        return missing.TrueForAll(list => list.HasValues);
    }

    /// <returns>The exception that the command threw; null if there was none.</returns>
    private static Exception? Call(Command command, object?[] values)
    {
        try
        {
            command.m_methodInfo.Invoke(command.m_methodObject, values);
            return null;
        }
        catch (Exception fault)
        {
            return fault.InnerException ?? fault;
        }
    }

    /// <summary>Converts an argument as the parameter's kind defines. If the kind finds no match, the argument is read as plain text.</summary>
    private static bool TryConvert(
        CSRParameter kind, string text, List<string> warnings, out object? value, [NotNullWhen(false)] out string? error)
    {
        if (kind is CSRParameterEnumerable { NeedsRefresh: true } list)
            list.Refresh(null);

        CSRParameterValue? found;
        error = null;
        if (text.Equals(DEFAULT, StringComparison.OrdinalIgnoreCase))
        {
            found = kind.DefaultValue();
        }
        else if (text.Equals(RANDOM, StringComparison.OrdinalIgnoreCase))
        {
            found = kind.RandomValue();
        }
        else
        {
            found = kind.ArgumentValue(text, out error, out var warning);
            if (error.Length == 0)
            {
                var place = $"> Argument [{kind.ParamInfo!.Name}] - Value [{text}] - Warning";
                if (found is null)
                    warnings.Add($"{place}[No entries matched the given input.]");
                else if (warning.Length > 0)
                    warnings.Add($"{place}[{warning}] - Replaced With [{found.Value}]");
            }
        }

        if (found is null && string.IsNullOrEmpty(error))
        {
            value = StringConversion.TryGetObjectFromString(kind.ParamInfo!.ParameterType, text, out error);
            return value is not null && error.Length == 0;
        }
        value = found?.Value;
        return string.IsNullOrEmpty(error);
    }
}
