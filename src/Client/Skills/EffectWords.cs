using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>The effects that a text names, and initiative, so that a player reads beside it what they do.</summary>
public static class EffectWords
{
    private static GameSession Session => GameManager.Session;

    /// <summary>In the order of the text.</summary>
    public static IEnumerable<AugmentTemplate> NamedIn(string? text) =>
        from effect in Session.GameSettings.m_augmentTIDs.Select(Session.Loader.Require<AugmentTemplate>)
        let word = Find(effect.Appearance!.Name, text)
        where word.Success
        orderby word.Index
        select effect;

    /// <summary>The text, and after it: "(Blunt: Attack -30%.)"</summary>
    public static string Explained(string? text)
    {
        var meanings = NamedIn(text).Select(static effect => Explain(effect.Appearance!.Name, effect.Appearance.Desc)).ToList();
        if (Find("EFFECT_INITIATIVE_NAME", text, RegexOptions.IgnoreCase).Success)
            meanings.Add(Explain("EFFECT_INITIATIVE_NAME", "EFFECT_INITIATIVE_DESC"));
        return string.Join(' ', meanings) is { Length: > 0 } all ? $"{text} ({all})" : text ?? "";
    }

    private static Match Find(LocalizationText name, string? text, RegexOptions options = default) =>
        Regex.Match(text ?? "", $@"\b{Regex.Escape(name.Text)}\b", options);

    private static string Explain(LocalizationText name, LocalizationText? meaning) =>
        new LocalizationText("EFFECT_EXPLAINED").GetStringWithFormat(MadlibBlock.With("NAME", name).AddArg("TEXT", meaning));
}
