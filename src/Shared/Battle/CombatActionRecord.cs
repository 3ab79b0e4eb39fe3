using System.Globalization;
using System.Text;

namespace MORV.Shared;

/// <summary>
/// One action of a battle: who used which skill on whom, and who chose it. Together with the seed, these records are enough to replay the
/// battle.
/// </summary>
public sealed record CombatActionRecord(
    int ActionIndex, CombatTeamID TeamID, int PositionIndex, int SkillIndex, CombatTeamID TargetTeamID, int TargetIndex,
    CombatActionRecord.AutoPlayType AutoPlay, CombatActionRecord.QuitType Quit)
{
    /// <summary>What was chosen automatically: nothing, the target, or both the skill and the target.</summary>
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

    /// <summary>Returns the record in a few characters. If the player quit before the skill, only that is written.</summary>
    public string MinifyEntry() => Quit == QuitType.BeforeSkill
        ? $"{(int)Quit}"
        : string.Create(
            CultureInfo.InvariantCulture,
            $"{ActionIndex},{(int)TeamID},{PositionIndex},{SkillIndex},{(int)TargetTeamID},{TargetIndex},{(int)AutoPlay},{(int)Quit}");

    /// <summary>Never fails: what can't be read counts as 0.</summary>
    public static List<CombatActionRecord> Expand(string? text) =>
        [.. (text ?? "").Split(ENTRY_DIVIDER, StringSplitOptions.RemoveEmptyEntries).Select(ReadEntry)];

    /// <summary>Sets when the player quit, unless that is already set.</summary>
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
