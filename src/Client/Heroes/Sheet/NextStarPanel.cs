namespace MORV.Client;

/// <summary>Shows what the hero's shards buy next: the lowest missing dice slot, which also brings a star.</summary>
public sealed class NextStarPanel : Component
{
    private readonly Image m_portrait = null!;
    private readonly Label m_heading = null!, m_shardText = null!;
    private readonly Meter m_shardBar = null!;
    private readonly ButtonObjects m_starButton = null!;
    private readonly SceneObject m_alert = null!, m_findShardButton = null!;

    private CombatantInstance? m_hero;

    private DieSlot? NextSlot =>
        m_hero!.ActivatableSkills.SelectMany(DieSlot.AllOf).Where(slot => !slot.IsBought).MinBy(slot => slot.Index);

    public void Show(CombatantInstance hero)
    {
        m_hero = hero;
        var next = NextSlot;
        var cost = hero.Template!.CostsOf(next is null ? null : hero.RankCost(next.Skill.SkillIndex, next.Index)).FirstOrDefault();
        var have = hero.GameSession.GetBalance(cost?.ID);
        var canBuy = next is { CanBeBought: true };

        m_portrait.ApplySprite(hero.Template!.GetAvatarSpriteTID());
        m_heading.SetText(cost is null ? "SHEET_ALL_STARS" : "SHEET_NEXT_STAR");
        m_shardBar.SetMeter(cost is { Amount: > 0 } ? have : 1, cost?.Amount ?? 1);
        m_shardText.SetText(
            cost is null ? "SHEET_ALL_STARS_NOTE" : "SHEET_CLIPPINGS",
            MadlibBlock.With("CUR", have).AddArg("MAX", cost?.Amount ?? 0));
        m_starButton.Owner.IsActive = m_findShardButton.IsActive = cost is not null;
        m_starButton.SetInteractable(canBuy);
        m_alert.IsActive = canBuy;
    }

    protected override void OnCreated() => m_starButton.Initialize(interactable: OnStarButtonClicked, nonInteractable: OnStarButtonClicked);

    private void OnStarButtonClicked() => NextSlot?.TryBuy(Owner.GetAbove<CharacterSheetTab>()?.Notifier);
}
