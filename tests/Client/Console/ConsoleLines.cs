using System.Runtime.CompilerServices;

namespace MORV.Tests;

/// <summary>
/// A table of typed lines for one family of commands, with what they do to a real player at the real service. A new class is found
/// automatically, and belongs in a file of its own.
/// </summary>
internal abstract class ConsoleLines
{
    protected static GameSession Session => GameManager.Session;

    /// <summary>The commands after which game and service may differ, because that is their purpose.</summary>
    public virtual IReadOnlyList<string> MayDiverge => [];

    /// <summary>The commands after which the player can't continue. Only the lines of this class run them, if any.</summary>
    public virtual IReadOnlyList<string> EndTheGame => [];

    /// <summary>Prepares the player for the lines. Afterwards the game must be in the hub.</summary>
    public virtual void Arrange(GameRig game)
    {
    }

    /// <summary>Each line is created only after the one before has done its work, so it can refer to the result.</summary>
    public abstract IEnumerable<ConsoleLine> Lines(GameRig game);
}

/// <param name="Holds">A condition that must become true within ten seconds.</param>
/// <param name="Says">What the console must print, or a part of that. If null, anything but a refusal.</param>
internal sealed record ConsoleLine(
    string Line, Func<bool>? Holds = null, string? Says = null, [CallerArgumentExpression(nameof(Holds))] string What = "");
