namespace MORV.Client;

/// <summary>The tabs beside the library's hero.</summary>
public sealed class CharacterSheetPanel : TabbedUI
{
    /// <summary>Only the page in front. One that gets locked there makes way for the first.</summary>
    public override void Refresh()
    {
        foreach (var entry in MenuPanelEntries)
            entry.SetMenuPanelLockedStatus(entry.Contents is CharacterSheetTab { IsLocked: true });

        if (SelectedMenu is { IsLocked: false } selected)
            selected.Contents?.Refresh();
        else
            SetSelectedMenu(MenuPanelEntries[0]);
    }

    /// <summary>The level that its slider is set to, counted from 0; -1 while another page is in front.</summary>
    public int GetStatsSliderLevelPreview() => SelectedMenu?.Contents is CharacterSheetStatsTab stats ? stats.PreviewLevelIndex : -1;

    protected override void OnActivated() => Initialize(null);
}

/// <summary>A page of the sheet. It is refreshed when it comes to the front, and when hero, items or currencies change.</summary>
public abstract class CharacterSheetTab : TabPanelContents
{
    /// <summary>It is open only for heroes that the player owns.</summary>
    private readonly bool m_needsUnlockedHero;

    public bool IsLocked => m_needsUnlockedHero && !Hero.SaveData!.m_unlocked;

    protected CharacterLibraryUI Library => Owner.GetAbove<CharacterLibraryUI>()!;

    protected CombatantInstance Hero => Library.Combatant!;

    protected override void OnActivated() => Refresh();
}

/// <summary>What is told of the hero.</summary>
public sealed class CharacterSheetLoreTab : CharacterSheetTab
{
    private readonly Image m_picture = null!;
    private readonly Label m_heading = null!, m_loreText = null!;

    public override void Refresh()
    {
        var template = Hero.Template!;
        m_picture.ApplySprite(template.GetAvatarSpriteTID());
        m_heading.SetText(template.Appearance?.Desc);
        m_loreText.SetText((template.Appearance as CombatantAppearance)?.m_loreText);
    }
}
