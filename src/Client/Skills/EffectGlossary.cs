using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>Finds the effects and other battle terms that a text mentions, so that their meaning can be shown next to it.</summary>
public static class EffectGlossary
{
    /// <summary>Attack, defence and health are left out, because they need no explanation.</summary>
    private static readonly (string Name, string Meaning)[] sm_terms =
    [
        ("EFFECT_INITIATIVE_NAME", "EFFECT_INITIATIVE_DESC"),
        ("STAT_SPEED_NAME", "STAT_SPEED_DESC"),
        ("STAT_ACCURACY_NAME", "STAT_ACCURACY_DESC"),
        ("STAT_RESISTANCE_NAME", "STAT_RESISTANCE_DESC"),
    ];

    private static GameSession Session => GameManager.Session;

    /// <summary>Returns the effects that a text mentions, in the order of the text.</summary>
    public static IEnumerable<AugmentTemplate> FindIn(string? text) =>
        from effect in Session.GameSettings.AugmentTIDs.Select(Session.Loader.Require<AugmentTemplate>)
        let word = Find(effect.Appearance!.Name, text)
        where word.Success
        orderby word.Index
        select effect;

    /// <summary>Returns the text followed by its explanations, such as "(Blunt: Attack -30%.)".</summary>
    public static string WithExplanations(string? text)
    {
        var meanings = FindIn(text).Select(static effect => Explain(effect.Appearance!.Name, effect.Appearance.Desc)).ToList();
        meanings.AddRange(
            from term in sm_terms
            where Find(term.Name, text, RegexOptions.IgnoreCase).Success
            select Explain(term.Name, term.Meaning));
        return string.Join(' ', meanings) is { Length: > 0 } all ? $"{text} ({all})" : text ?? "";
    }

    private static Match Find(LocalizationText name, string? text, RegexOptions options = default) =>
        Regex.Match(text ?? "", $@"\b{Regex.Escape(name.Text)}\b", options);

    private static string Explain(LocalizationText name, LocalizationText? meaning) =>
        new LocalizationText("EFFECT_EXPLAINED").GetStringWithFormat(MadlibBlock.With("NAME", name).AddArg("TEXT", meaning));
}
