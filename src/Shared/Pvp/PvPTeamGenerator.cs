using System.Text;

namespace MORV.Shared;

/// <summary>The strength of a generated team.</summary>
public sealed class PvPTeamGenerator : AutoPropertyBase
{
    /// <summary>The start of a generated opponent's id. It is followed by the index of a name and the leader's template id.</summary>
    public const string PLAYER_ID_PREFIX = "GENERATED_TEAM";

    /// <summary>The level of the heroes. All levels are zero-based.</summary>
    private readonly int m_level;

    /// <summary>The rank of the heroes, which is one less than their stars.</summary>
    private readonly int m_stars;

    private readonly int m_skillLevel;
    private readonly int m_gearLevel;
    private readonly int m_dieLevel;

    public int Level => m_level;
    public int Stars => m_stars;
    public int SkillLevel => m_skillLevel;
    public int GearLevel => m_gearLevel;
    public int DieLevel => m_dieLevel;
}

/// <summary>
/// The results of a check of generated teams. The spelling mistakes in its text are kept, because users of the console are familiar with
/// them.
/// </summary>
public class TeamGenerationStats
{
    public int NoTeamCount { get; set; }
    public int MissingCombatantCount { get; set; }
    public int InvalidCombatantCount { get; set; }
    public int CombatantWrongLevelCount { get; set; }
    public int CombatantWrongStarsCount { get; set; }
    public int CombatantMissingSkillProgressionCount { get; set; }
    public int CombatantWrongSkillLevelCount { get; set; }
    public int CombatantMissingGearCount { get; set; }
    public int CombatantWrongGearLevelCount { get; set; }
    public int CombatantMissingDiceCount { get; set; }
    public int CombatantWrongDieLevelCount { get; set; }
    public int GoodCombatantCount { get; set; }

    public override string ToString() => new StringBuilder()
        .Append($"Missing Teams: {NoTeamCount}\n")
        .Append($"Missing Combatants: {MissingCombatantCount}\n")
        .Append($"Invalid Combatants: {InvalidCombatantCount}\n")
        .Append($"Incorrect Combatant Levels: {CombatantWrongLevelCount}\n")
        .Append($"Incorrect Combatant Starts: {CombatantWrongStarsCount}\n")
        .Append($"Missing Skill progression on combatants: {CombatantMissingSkillProgressionCount}\n")
        .Append($"Incorrect Skill Levels on Combatants: {CombatantWrongSkillLevelCount}\n")
        .Append($"Missing Gear on Combatants: {CombatantMissingGearCount}\n")
        .Append($"Wrong Gear Levels on Combatants: {CombatantWrongGearLevelCount}\n")
        .Append($"Missing Dice on Combatnats: {CombatantMissingDiceCount}\n")
        .Append($"Wrong Die Levels on Combatnats: {CombatantWrongDieLevelCount}\n")
        .Append($"Good Combatants: {GoodCombatantCount}\n")
        .ToString();
}

/// <summary>The results of a check of generated tournament teams.</summary>
public sealed class TournamentTeamGenerationStats : TeamGenerationStats;
