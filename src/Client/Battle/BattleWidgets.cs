namespace MORV.Client;

/// <summary>Helpers for the widgets of a battle.</summary>
internal static class BattleWidgets
{
    /// <summary>Shows the icon of the fighter's element, or nothing if it has none.</summary>
    public static void ShowElementOf(this Image icon, CombatantInstance fighter)
    {
        var element =
            Path.GetFileName(fighter.GameSession.Loader.LoadAsset<DescriptorTemplate>(fighter.GetElementDescriptor())?.ContentPath);
        icon.Enabled = element is not null;
        icon.Style = $"element {element}";
    }

    public static void ShowPortraitOf(this Image portrait, CombatantInstance fighter) =>
        portrait.ApplySprite(fighter.Template!.GetAvatarSpriteTID());

    /// <summary>Returns the effects that have an icon.</summary>
    public static List<AugmentInstance> VisibleAugments(this CombatantInstance fighter) =>
        fighter.Augments.FindAll(static augment => augment.Template.Appearance is { SpriteTID: not tid.NULL });

    /// <summary>Shows one image for each die of a skill, and hides the others.</summary>
    public static void ShowDiceOf(this List<Image> icons, CombatantSkillInstance? skill)
    {
        foreach (var (index, icon) in icons.Index())
        {
            var die = skill?.Dice?.Dice.ElementAtOrDefault(index);
            icon.Owner.IsActive = die is not null;
            icon.ApplySprite(die?.Template.Appearance?.SpriteTID ?? tid.NULL);
        }
    }
}
