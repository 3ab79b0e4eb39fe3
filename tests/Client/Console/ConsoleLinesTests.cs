using static MORV.Client.CSRCommandProcessor.CommandResult.ReturnType;

namespace MORV.Tests;

/// <summary>Runs the tables of <see cref="ConsoleLines"/>.</summary>
public sealed class ConsoleLinesTests
{
    private static readonly Dictionary<string, ConsoleLines> sm_families =
        Picked.From<ConsoleLines>(typeof(ConsoleLines).Assembly).ToDictionary(family => family.GetType().Name);

    public static TheoryData<string> Families => [.. sm_families.Keys];

    [Theory]
    [MemberData(nameof(Families))]
    public void Each_line_does_its_work_and_leaves_game_and_service_equal(string family)
    {
        using var rig = new GameRig();
        var game = new TypedConsole(rig);
        var lines = sm_families[family];
        lines.Arrange(rig);
        rig.Enter(new HomePhase());
        foreach (var line in lines.Lines(rig))
        {
            var (result, said) = game.Type(line.Line);
            Assert.True(result.m_returnType != ERROR, $"{line.Line}: {result}");
            Assert.True(line.Says is null ? !said.Contains("[ERRO]") : said.Contains(line.Says), $"{line.Line} said:\n{said}");
            if (line.Holds is not null)
                rig.RunUntil(line.Holds, what: $"after {line.Line}: {line.What}\n{said}");
            if (!lines.MayDiverge.Contains(CSRCommandProcessor.SeparateInputs(line.Line)[0], StringComparer.OrdinalIgnoreCase))
                game.AssertInStep(line.Line);
        }
    }
}
