using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>The effects that a text names, so that a player reads beside it what they do.</summary>
public static class EffectWords
{
    private static GameSession Session => GameManager.Session;

    /// <summary>In the order of the text.</summary>
    public static IEnumerable<AugmentTemplate> NamedIn(string? text) =>
        from effect in Session.GameSettings.m_augmentTIDs.Select(Session.Loader.Require<AugmentTemplate>)
        let word = Regex.Match(text ?? "", $@"\b{Regex.Escape(effect.Appearance!.Name.Text)}\b")
        where word.Success
        orderby word.Index
        select effect;

    /// <summary>The text, and after it: "(Blunt: Attack -30%.)"</summary>
    public static string Explained(string? text)
    {
        var meanings = NamedIn(text).Select(effect => new LocalizationText("EFFECT_EXPLAINED")
            .GetStringWithFormat(MadlibBlock.With("NAME", effect.Appearance!.Name).AddArg("TEXT", effect.Appearance.Desc)));
        return string.Join(' ', meanings) is { Length: > 0 } all ? $"{text} ({all})" : text ?? "";
    }
}
