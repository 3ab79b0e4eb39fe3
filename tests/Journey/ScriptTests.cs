namespace MORV.Tests;

public sealed class ScriptTests : IDisposable
{
    private readonly VirtualScreen m_screen = new();
    private readonly DirectoryInfo m_data = Directory.CreateTempSubdirectory();

    public void Dispose()
    {
        m_screen.Dispose();
        m_data.Delete(recursive: true);
    }

    [Fact]
    public void An_invalid_console_line_gets_an_answer_and_the_game_continues()
    {
        using var game = new RunningGame(m_screen, m_data.FullName, "--developer");
        foreach (var (line, answer) in (List<(string, string)>)
        [
            ("TestDungeon long-candle", "failed to match params"),
            ("TestDungeon long-candle 1 2", "failed to match params"),
            ("TestDungeon long-candle high", "Cannot convert arg[high]"),
            ("TestCellar", "No command"),
            ("", "Null or Empty"),
            ("SetTimeScale 4", "Successfully"),
        ])
            Assert.Contains(answer, game.Console(line));
    }
}
