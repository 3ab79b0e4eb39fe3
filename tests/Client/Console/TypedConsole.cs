namespace MORV.Tests;

/// <summary>The developer's console without its screen.</summary>
internal sealed class TypedConsole
{
    /// <summary>Some commands report errors only in the log, with this prefix.</summary>
    private const string APART = "[ERRO] LobbyCSRCommands:";

    private readonly GameRig m_game;

    public TypedConsole(GameRig game)
    {
        m_game = game;
        DeveloperConsole.Install();
        CSRManager.VerifyCreate();
    }

    /// <summary>Runs the line, and then frames until the game is at rest.</summary>
    /// <returns>The result, and what the command has printed. A refusal that is printed doesn't count as an error of the game.</returns>
    public (CSRCommandProcessor.CommandResult Result, string Said) Type(string line)
    {
        var before = CSRManager.LogReactor!.Lines.Count;
        m_game.RunUntil(() => CSRCommandProcessor.TryLoadLists(line));
        var result = CSRCommandProcessor.ProcessCommand(line);
        m_game.RunUntil(() => Runnable.TrackedCount(MORVGuildManager.RUNNABLE_NAME) == 0);
        m_game.Rest();
        var refusals = m_game.App.Errors.Where(error => error.Text.StartsWith("[ERRO] CSR:") || error.Text.StartsWith(APART)).ToList();
        refusals.ForEach(refusal => m_game.App.Errors.Remove(refusal));
        var apart = refusals.Select(refusal => refusal.Text).Where(text => text.StartsWith(APART));
        return (result, string.Join('\n', CSRManager.LogReactor.Lines.Skip(before).Concat(apart)));
    }

    /// <param name="line">The line after which game and service may differ.</param>
    public void AssertInStep(string line)
    {
        try
        {
            m_game.AssertInStep();
        }
        catch (Exception difference)
        {
            Assert.Fail($"After {line}: {difference.Message}");
        }
    }
}
