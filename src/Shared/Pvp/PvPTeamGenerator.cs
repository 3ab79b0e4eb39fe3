using System.Text;

namespace MORV.Shared;

/// <summary>How strong a made-up team is.</summary>
public sealed class PvPTeamGenerator : AutoPropertyBase
{
    /// <summary>The id of a made-up opponent is this, the index of a name, and the leader's template id.</summary>
    public const string PLAYER_ID_PREFIX = "GENERATED_TEAM";

    /// <summary>Of the heroes. All levels count from 0.</summary>
    public int m_level;

    /// <summary>Of the heroes.</summary>
    public int m_stars;

    public int m_skillLevel;
    public int m_gearLevel;
    public int m_dieLevel;
}

/// <summary>What a check of made-up teams has found, for the developer. The spelling of its text is what the console's readers know.</summary>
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

/// <summary>The same for the teams of a tournament.</summary>
public sealed class TournamentTeamGenerationStats : TeamGenerationStats;
