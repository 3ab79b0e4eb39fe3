namespace MORV.Client;

/// <summary>What several widgets of a battle show in the same way.</summary>
internal static class BattleWidgets
{
    /// <summary>The seal of its element; nothing for a fighter without one.</summary>
    public static void ShowElementOf(this Image seal, CombatantInstance fighter)
    {
        var element =
            Path.GetFileName(fighter.GameSession.Loader.LoadAsset<DescriptorTemplate>(fighter.GetElementDescriptor())?.ContentPath);
        seal.Enabled = element is not null;
        seal.Style = $"element {element}";
    }

    public static void ShowPortraitOf(this Image portrait, CombatantInstance fighter) =>
        portrait.ApplySprite(fighter.Template!.GetAvatarSpriteTID());

    /// <summary>The effects that have a sign.</summary>
    public static List<AugmentInstance> VisibleAugments(this CombatantInstance fighter) =>
        fighter.Augments.FindAll(static augment => augment.Template.Appearance is { m_spriteTID: not tid.NULL });

    /// <summary>An image for each die of a skill; the rest are hidden.</summary>
    public static void ShowDiceOf(this List<Image> icons, CombatantSkillInstance? skill)
    {
        foreach (var (index, icon) in icons.Index())
        {
            var die = skill?.Dice?.Dice.ElementAtOrDefault(index);
            icon.Owner.IsActive = die is not null;
            icon.ApplySprite(die?.Template.m_appearance?.m_spriteTID ?? tid.NULL);
        }
    }
}
