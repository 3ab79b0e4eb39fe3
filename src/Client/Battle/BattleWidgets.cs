namespace MORV.Client;

/// <summary>What several widgets of a battle show in the same way.</summary>
internal static class BattleWidgets
{
    /// <summary>The seal of its element; nothing for a fighter without one.</summary>
    public static void ShowElementOf(this Image seal, CombatantInstance fighter)
    {
        string? element =
            Path.GetFileName(fighter.GameSession.Loader.LoadAsset<DescriptorTemplate>(fighter.GetElementDescriptor())?.ContentPath);
        seal.Enabled = element is not null;
        seal.Style = $"element {element}";
    }

    public static void ShowPortraitOf(this Image portrait, CombatantInstance fighter) =>
        portrait.ApplySprite(fighter.Template!.GetAvatarSpriteTID());
}
