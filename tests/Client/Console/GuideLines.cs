using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>The commands that the docs recommend, in the same order.</summary>
internal sealed partial class GuideLines : ConsoleLines
{
    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        foreach (Match row in FirstCell().Matches(File.ReadAllText(Path.Combine(Repository.Root, "docs/commands.md"))))
        {
            if (GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame.BoardTID: var board })
                new BoardPlayer(game, board).Continue();
            yield return new(row.Groups[1].Value);
        }
    }

    [GeneratedRegex("^[|] `(.+?)` [|]", RegexOptions.Multiline)]
    private static partial Regex FirstCell();
}
