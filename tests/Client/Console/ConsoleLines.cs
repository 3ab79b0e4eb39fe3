using System.Runtime.CompilerServices;

namespace MORV.Tests;

/// <summary>
/// What typed lines do to a real player at the real service: a table for one family of commands. Adding the class is all it takes, in a
/// file of its own.
/// </summary>
internal abstract class ConsoleLines
{
    protected static GameSession Session => GameManager.Session;

    /// <summary>The commands after which game and service may differ, because that is what they are for.</summary>
    public virtual IReadOnlyList<string> MayDiverge => [];

    /// <summary>The commands after which that player can't go on: each is tried only by the lines here, if at all.</summary>
    public virtual IReadOnlyList<string> EndTheGame => [];

    /// <summary>The player whom the lines are typed for. The game is at home afterwards.</summary>
    public virtual void Arrange(GameRig game)
    {
    }

    /// <summary>A line is made when the one before has done its work, so it can name what that has brought.</summary>
    public abstract IEnumerable<ConsoleLine> Lines(GameRig game);
}

/// <param name="Holds">Has ten seconds to come true.</param>
/// <param name="Says">What the console shows of it, or a part of that. Null: anything but a refusal.</param>
internal sealed record ConsoleLine(
    string Line, Func<bool>? Holds = null, string? Says = null, [CallerArgumentExpression(nameof(Holds))] string What = "");
