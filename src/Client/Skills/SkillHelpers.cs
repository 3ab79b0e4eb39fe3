namespace MORV.Client;

/// <summary>Fills the numbers of skills and effects into their descriptions.</summary>
public static class SkillHelpers
{
    public static string Describe(this SkillTemplate skill, GameSession session, ProgressionSaveData? progress) =>
        Fill(skill.Appearance?.GetDescForProgression(progress), skill.GetArgDict(session, progress));

    /// <summary>Returns the description. In a battle, it also names the talents that have added dice to the skill.</summary>
    public static string Describe(this SkillInstance skill, ProgressionSaveData? progress)
    {
        var dice = (skill as CombatantSkillInstance)?.Dice;
        var givers = Enumerable.Range(0, dice?.Dice.Count ?? 0).Select(index => dice!.GetTalentSource(index)).OfType<TalentInstance>();
        return string.Join(' ', givers.Distinct()
            .Select(talent => new LocalizationText("BATTLE_DIE_ADDED")
                .GetStringWithFormat(MadlibBlock.With("NAME", talent.Template.Appearance?.Name)))
            .Prepend(skill.Template.Describe(GameManager.Session, progress)));
    }

    public static string Describe(this AugmentInstance augment) => Fill(
        (augment.Template.Appearance as AugmentAppearance)?.ActiveDesc ?? augment.Template.Appearance?.Desc, augment.GetArgDict());

    /// <summary>
    /// Shows how many turns a skill rests after its use, and whether it also has to rest at first. A skill without a cooldown is always
    /// ready.
    /// </summary>
    public static void ShowCooldown(this Label? label, SkillTemplate skill, ProgressionSaveData? progress)
    {
        var turns = skill.GetCooldownTurns(progress);
        var restsFirst = skill.StartingCooldown == SkillTemplate.StartingCooldownTime.NotCooledDown;
        label.SetText(
            turns == 0 ? "SHEET_SKILL_ALWAYS" : restsFirst ? "SHEET_SKILL_RESTS_FIRST" : "SHEET_SKILL_RESTS", MadlibBlock.With("AMT", turns));
    }

    /// <summary>Turns numbers and texts into arguments. Anything else is left out.</summary>
    public static MadlibBlock? ArgDictToMadLibBlock(Dictionary<string, object>? args)
    {
        if (args == null)
            return null;

        var block = new MadlibBlock();
        foreach (var (key, value) in args)
        {
            switch (value)
            {
                case int whole: block.AddArg(key, whole); break;
                case float number: block.AddArg(key, number); break;
                case double number: block.AddArg(key, number); break;
                case string words: block.AddArg(key, words); break;
                case Func<string?> words: block.AddWords(key, words); break;
                case LocalizationText text: block.AddArg(key, text); break;
            }
        }
        return block;
    }

    private static string Fill(LocalizationText? text, Dictionary<string, object> args) =>
        text?.GetStringWithFormat(ArgDictToMadLibBlock(args)) ?? "";
}
