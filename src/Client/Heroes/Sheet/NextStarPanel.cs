namespace MORV.Client;

/// <summary>What a hero's clippings buy next: its unlocking, or the lowest dice slot that it lacks.</summary>
public sealed class NextStarPanel : Component
{
    private readonly Image m_portrait = null!;
    private readonly Label m_heading = null!, m_shardText = null!;
    private readonly Meter m_shardBar = null!;
    private readonly ButtonObjects m_unlockButton = null!, m_starButton = null!;
    private readonly SceneObject m_alert = null!;

    private CombatantInstance? m_hero;

    private DieSlot? NextSlot =>
        m_hero!.ActivatableSkills.SelectMany(DieSlot.AllOf).Where(slot => !slot.IsBought).MinBy(slot => slot.Index);

    public void Show(CombatantInstance hero)
    {
        m_hero = hero;
        var (session, unlocked, next) = (hero.GameSession, hero.SaveData!.m_unlocked, NextSlot);
        var step = !unlocked ? hero.Template!.GetUnlockCost(session.Loader)
            : next is null ? null : hero.RankCost(next.Skill.SkillIndex, next.Index);
        var cost = hero.Template!.CostsOf(step).FirstOrDefault();
        int have = session.GetBalance(cost?.ID);
        bool canBuy = unlocked ? next is { CanBeBought: true } : hero.SaveData.CanBeRaised();

        m_portrait.ApplySprite(hero.Template!.GetAvatarSpriteTID());
        m_heading.SetText(!unlocked ? "SHEET_STILL_FLAT" : cost is null ? "SHEET_ALL_STARS" : "SHEET_NEXT_STAR");
        m_shardBar.SetMeter(cost is { Amount: > 0 } ? have : 1, cost?.Amount ?? 1);
        m_shardText.SetText(
            cost is null ? "SHEET_ALL_STARS_NOTE" : "SHEET_CLIPPINGS",
            MadlibBlock.With("CUR", have).AddArg("MAX", cost?.Amount ?? 0));
        (m_unlockButton.Owner.IsActive, m_starButton.Owner.IsActive) = (!unlocked, unlocked && cost is not null);
        m_unlockButton.SetInteractable(canBuy);
        m_starButton.SetInteractable(canBuy);
        m_alert.IsActive = canBuy;
    }

    protected override void OnCreated()
    {
        m_unlockButton.Initialize(interactable: OnUnlockButtonClicked, nonInteractable: OnUnlockButtonClicked);
        m_starButton.Initialize(interactable: OnStarButtonClicked, nonInteractable: OnStarButtonClicked);
    }

    private void OnUnlockButtonClicked() => HeroPurchases.TryUnlock(m_hero!);

    private void OnStarButtonClicked() => NextSlot?.TryBuy();
}
