using System.Reflection;

namespace MORV.Tests;

/// <summary>Every command once as it is meant, and once with what nobody should type.</summary>
public sealed class CommandSweepTests
{
    private const BindingFlags OWN = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public;

    private static readonly List<(string Name, string Category)> sm_commands =
    [
        .. from method in typeof(CSRCommands).GetMethods(OWN)
           from command in method.GetCustomAttributes<CSRCommandAttribute>()
           select (string.IsNullOrEmpty(command.m_command) ? method.Name : command.m_command, command.m_category ?? ""),
    ];

    private static readonly List<ConsoleLines> sm_families = Picked.From<ConsoleLines>(typeof(ConsoleLines).Assembly);

    public static TheoryData<string> Categories => [.. sm_commands.Select(command => command.Category).Distinct()];

    [Fact]
    public void Every_command_is_registered_and_fills_its_lists()
    {
        using var game = new GameRig();
        _ = new TypedConsole(game);
        game.Enter(new HomePhase());
        Assert.All(sm_commands, command => Assert.Contains(command.Name.ToLowerInvariant(), CSRCommandProcessor.CommandMap));

        foreach (var (name, command) in CSRCommandProcessor.CommandMap)
        {
            foreach (var list in command.m_parameters?.OfType<CSRParameterEnumerable>() ?? [])
            {
                list.Refresh(null);
                game.RunUntil(() => list.HasValues, what: $"a list for {name}'s {list.ParamInfo!.Name}");
                Assert.All(list.Values, listed => Assert.NotEqual("", listed.Label));
            }
        }
    }

    [Theory]
    [MemberData(nameof(Categories))]
    public void None_fails_or_hangs_or_sets_game_and_service_at_odds(string category)
    {
        using var game = new GameRig();
        var console = new TypedConsole(game);
        var left = sm_families.SelectMany(family => family.EndTheGame).ToList();
        var diverging = sm_families.SelectMany(family => family.MayDiverge).ToList();
        game.Enter(new HomePhase());
        var home = UIManager.Instance.OpenUIs.ToList();
        foreach (var (name, _) in sm_commands.Where(command => command.Category == category && !left.Contains(command.Name)))
        {
            foreach (var word in (Func<CSRParameter, string>[])[Sound, Nonsense])
            {
                if (GameManager.Instance.CurrentGamePhase is not HomePhase)
                    game.Enter(new HomePhase());
                var parameters = CSRCommandProcessor.CommandMap[name.ToLowerInvariant()].m_parameters ?? [];
                var line = string.Join(' ', [name, .. parameters.Select(word)]);
                var (result, _) = console.Type(line);
                Assert.False(result.m_result.StartsWith("Exception"), $"{line}: {result}");
                Assert.True(game.App.Errors.Count == 0, $"{line}: {string.Join('\n', game.App.Errors.Select(error => error.Text))}");
                if (diverging.Contains(name))
                    game.Arrange(_ => { }); // loads the service's copy
                else
                    console.AssertInStep(line);
                foreach (var opened in UIManager.Instance.OpenUIs.Except(home).ToList())
                    UIManager.CloseUI(opened);
            }
        }
    }

    /// <summary>What the console would offer first.</summary>
    private static string Sound(CSRParameter parameter)
    {
        if (parameter is CSRParameterEnumerable list)
            list.Refresh(null);
        return parameter switch
        {
            CSRParameterEnumerable { Count: > 0 } choice => choice.IndexedValue(0)!.Argument,
            CSRParameterIntRange range => range.ValueAtIndex(Math.Min(range.Count - 1, 2)).Argument,
            CSRParameterFloatRange range => range.ValueAtPercentage(0.5f).Argument,
            CSRParameterBool => "true",
            CSRParameterText => "\"a word\"",
            _ => parameter.ParamInfo!.ParameterType == typeof(DateTime) ? "2030-01-02" : "1",
        };
    }

    private static string Nonsense(CSRParameter parameter) => parameter switch
    {
        CSRParameterText => "\"'; DROP TABLE players; --\"",
        CSRParameterFloatRange => "-1e30",
        _ => $"{int.MinValue}",
    };
}
