using static MORV.Shared.ShopGeneralSettings;

namespace MORV.Client;

/// <summary>A bundle with a hero, who is shown on it with their stars and skills.</summary>
public class CharacterShopDisplayPanel : BundleShopDisplayPanel
{
    private const int RENDER_TEXTURE_WIDTH = 1736, RENDER_TEXTURE_HEIGHT = 1024;

    [FromLayout] private readonly Label m_characterName = null!, m_characterDesc = null!;
    [FromLayout] private readonly Label? m_rankDescText;
    [FromLayout] private readonly CharacterRenderPanel m_characterRender = null!;
    [FromLayout] private readonly ProgressionVisual? m_rankVisual;
    [FromLayout] private readonly Image? m_factionBackgroundImage;
    [FromLayout] private readonly EntryListElement m_skillsAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_skillEntryTID;

    /// <summary>The hero's animation waits until this is completely visible. If null, it starts at once.</summary>
    [FromLayout] private readonly SceneObject? m_panelAnchor;

    private CombatantTemplate? m_combatant;
    private Routine? m_trigger;

    public override void Refresh()
    {
        base.Refresh();
        var info = ShopItem is null ? null : Session.ShopSettings.GetSKUCombatantInfo(ShopItem.SKU);
        m_combatant = info is null
            ? ShopHelpers.GetCombatantInShopItem(ShopItem)
            : m_combatant ?? Session.Loader.LoadAsset<CombatantTemplate>(info.CombatantTID);
        if (m_combatant is not { Appearance: { } looks } hero)
            return;

        var progress = ProgressionMappingTemplate.CreateStartingProgress(hero.m_progressionMappingTID, Session.Loader);
        m_rankVisual?.Initialize(progress, hero.m_progressionMappingTID);
        m_rankDescText?.RefreshRankDescText(progress.HeroRank);
        m_characterName.SetText(looks.Name);
        m_characterDesc.SetText(info is { OverrideDesc: { } own } && !own.IsNullOrEmpty() ? own : looks.Desc);
        var faction = Session.Loader.LoadAsset<FactionDescriptorTemplate>(Session.GameSettings.GetFactionDescriptor(hero.DescriptorTIDs));
        m_factionBackgroundImage?.Owner.IsActive = faction is { BackgroundSpriteTID: not tid.NULL };
        SpriteHelpers.UpdateSprite(m_factionBackgroundImage, faction?.BackgroundSpriteTID ?? tid.NULL);
        ShowFigure(hero, info);
        m_skillsAnchor.ShowSkills(hero, progress, m_skillEntryTID);
    }

    /// <summary>Plays an animation of the hero once the card is completely visible.</summary>
    /// <param name="waitTime">How many seconds it waits after that.</param>
    public IEnumerator DelayTriggerCR(float waitTime, SerializedAnimationTrigger trigger)
    {
        yield return Wait.Frame;
        if (Canvas.Above(Owner, root: true)?.Camera is not { } camera)
            yield break;
        if (m_panelAnchor is not null)
        {
            if (m_panelAnchor.Box is not { } panel)
                yield break;
            yield return Wait.Until(() => UIUtils.IsObjectOnScreen(panel, camera, mustBeFullyOnScreen: true));
        }
        if (waitTime > 0)
            yield return Wait.RealSeconds(waitTime);
        m_characterRender.SetTrigger(trigger);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_characterRender.DestroyOffscreenRenderer();
        m_skillsAnchor.ClearEntries();
        m_combatant = null;
        m_trigger = null;
    }

    private void ShowFigure(CombatantTemplate hero, SKUCombatantAssociation? info)
    {
        m_trigger?.Cancel();
        m_characterRender.Initialize(
            hero, CharacterRenderPanel.CameraPosition.Summon, RENDER_TEXTURE_WIDTH, RENDER_TEXTURE_HEIGHT, info?.OffscreenRendererTID ?? tid.NULL);
        if (info is null)
            m_characterRender.PlayRankUpAnimation();
        else if (info.AnimationTrigger is { } trigger)
            m_trigger = StartRoutine(DelayTriggerCR(info.AnimationTriggerDelay, trigger));
    }
}

/// <summary>The wide card for a hero.</summary>
public sealed class CharacterShopDisplayEntry : CharacterShopDisplayPanel;
