using System.Globalization;
using System.Text;

namespace MORV.Shared;

/// <summary>
/// One action of a battle: who used which skill on whom, and who chose. With the seed, these are enough to fight it again.
/// </summary>
public sealed record CombatActionRecord(
    int ActionIndex, CombatTeamID TeamID, int PositionIndex, int SkillIndex, CombatTeamID TargetTeamID, int TargetIndex,
    CombatActionRecord.AutoPlayType AutoPlay, CombatActionRecord.QuitType Quit)
{
    /// <summary>The player chose skill and target, only the skill, or nothing.</summary>
    public enum AutoPlayType { Off, Semi, Full }

    public enum QuitType { None, BeforeSkill, EndOfTurn }

    public const char VALUE_DIVIDER = ',';
    public const char ENTRY_DIVIDER = ';';

    private const int VALUE_COUNT = 8;

    public QuitType Quit { get; private set; } = Quit;

    public static string Minify(IEnumerable<CombatActionRecord> records)
    {
        var text = new StringBuilder();
        foreach (var record in records)
            text.Append(record.MinifyEntry()).Append(ENTRY_DIVIDER);
        return text.ToString();
    }

    /// <summary>The record in a few characters. One of a battle that was left before the skill is only that.</summary>
    public string MinifyEntry() => Quit == QuitType.BeforeSkill
        ? $"{(int)Quit}"
        : string.Create(
            CultureInfo.InvariantCulture,
            $"{ActionIndex},{(int)TeamID},{PositionIndex},{SkillIndex},{(int)TargetTeamID},{TargetIndex},{(int)AutoPlay},{(int)Quit}");

    /// <summary>Never fails: what can't be read counts as 0.</summary>
    public static List<CombatActionRecord> Expand(string? text) =>
        [.. (text ?? "").Split(ENTRY_DIVIDER, StringSplitOptions.RemoveEmptyEntries).Select(ReadEntry)];

    /// <summary>The first reason to leave stays.</summary>
    public void SetQuitState(QuitType quit)
    {
        if (Quit == QuitType.None)
            Quit = quit;
    }

    private static CombatActionRecord ReadEntry(string entry)
    {
        var values = entry.Split(VALUE_DIVIDER);
        var quit = values.Length == 1 && Enum.TryParse(entry, out QuitType named) ? named : (QuitType)Value(7);
        return new(Value(0), (CombatTeamID)Value(1), Value(2), Value(3), (CombatTeamID)Value(4), Value(5), (AutoPlayType)Value(6), quit);

        int Value(int index) =>
            values.Length >= VALUE_COUNT && int.TryParse(values[index], CultureInfo.InvariantCulture, out var n) ? n : 0;
    }
}
