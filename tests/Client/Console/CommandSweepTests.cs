using System.Reflection;

namespace MORV.Tests;

/// <summary>Runs every command once with sensible parameters, and once with nonsense.</summary>
public sealed class CommandSweepTests
{
    private const int FEW = 6;
    private const string OTHERS = "Others";
    private const BindingFlags OWN = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public;

    private static readonly List<(string Name, string Category)> sm_commands =
    [
        .. from method in typeof(CSRCommands).GetMethods(OWN)
           from command in method.GetCustomAttributes<CSRCommandAttribute>()
           select (string.IsNullOrEmpty(command.m_command) ? method.Name : command.m_command, command.m_category ?? ""),
    ];

    /// <summary>
    /// The commands by group. Each group has a game of its own. Small categories share a group, because starting a game takes longer than
    /// most commands.
    /// </summary>
    private static readonly ILookup<string, string> sm_groups = sm_commands.GroupBy(command => command.Category)
        .SelectMany(category => category.Select(command => (Group: category.Count() > FEW ? category.Key : OTHERS, command.Name)))
        .ToLookup(command => command.Group, command => command.Name);

    private static readonly List<ConsoleLines> sm_families = Picked.From<ConsoleLines>(typeof(ConsoleLines).Assembly);

    public static TheoryData<string> Groups => [.. sm_groups.Select(group => group.Key)];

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
    [MemberData(nameof(Groups))]
    public void No_command_fails_or_hangs_or_makes_game_and_service_differ(string group)
    {
        using var game = new GameRig();
        var console = new TypedConsole(game);
        var left = sm_families.SelectMany(family => family.EndTheGame).ToList();
        var diverging = sm_families.SelectMany(family => family.MayDiverge).ToList();
        game.Enter(new HomePhase());
        var home = UIManager.Instance.OpenUIs.ToList();

        // Commands that remove everything come last, because others need something to work with.
        foreach (var name in sm_groups[group].Except(left).OrderBy(name => name.StartsWith("RemoveAll")))
        {
            // Commands without parameters can't get nonsense.
            var parameters = CSRCommandProcessor.CommandMap[name.ToLowerInvariant()].m_parameters ?? [];
            foreach (var word in (Func<CSRParameter, string>[])(parameters.Length == 0 ? [Sound] : [Sound, Nonsense]))
            {
                if (GameManager.Instance.CurrentGamePhase is not HomePhase)
                    game.Enter(new HomePhase());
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

    /// <summary>Returns the value that the console would offer first.</summary>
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
