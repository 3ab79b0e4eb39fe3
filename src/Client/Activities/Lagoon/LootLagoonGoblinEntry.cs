namespace MORV.Client;

/// <summary>One goblin of the lagoon: its element, its reward, and whether it's defeated.</summary>
public sealed class LootLagoonGoblinEntry : Component
{
    [FromLayout] private readonly Image? m_elementIcon, m_rewardIcon;
    [FromLayout] private readonly SceneObject? m_deadRoot;
    [FromLayout, TemplateIDField] private readonly int m_inspectorUITID;

    // Only in larger layouts.
    [FromLayout] private readonly AppearanceVisualPanel? m_portrait;
    [FromLayout] private readonly Label? m_boxText, m_rewardText;

    private EncounterCardTemplate? m_encounter;
    private SKUAmount? m_reward;
    private int m_goblinIndex;
    private Action<LootLagoonGoblinEntry>? m_overrideClickAction;

    public int GoblinIndex => m_goblinIndex;

    /// <param name="overrideClickAction">If null, a click opens the inspector.</param>
    public static void InitializeGoblins(
        IReadOnlyList<LootLagoonGoblinEntry> entries, IReadOnlyList<int> encounters, IReadOnlyList<SKUAmount> rewards,
        Action<LootLagoonGoblinEntry>? overrideClickAction)
    {
        for (var i = 0; i < Math.Min(entries.Count, Math.Min(encounters.Count, rewards.Count)); i++)
            entries[i].Initialize(Session.Loader.LoadAsset<EncounterCardTemplate>(encounters[i]), rewards[i], i, overrideClickAction);
    }

    /// <summary>Marks the defeated goblins. The latest one is only marked after the board has shown its reward.</summary>
    public static void UpdateGoblinStatus(IReadOnlyList<LootLagoonGoblinEntry> entries, IReadOnlyList<int> defeatedGoblins)
    {
        var shown = Session.ActivityState.LootLagoonGoblinSpotlightNeeded ? defeatedGoblins.SkipLast(1) : defeatedGoblins;
        foreach (var (index, entry) in entries.Index())
            entry.SetDead(shown.Contains(index));
    }

    public void Initialize(
        EncounterCardTemplate? encounter, SKUAmount reward, int goblinIndex, Action<LootLagoonGoblinEntry>? overrideClickAction)
    {
        m_encounter = encounter;
        m_reward = reward;
        m_goblinIndex = goblinIndex;
        m_overrideClickAction = overrideClickAction;
        Owner.Name = $"goblin{goblinIndex}";
        InitializeGoblinElement();
        m_rewardIcon?.ApplySprite(LootLagoonHelpers.GetDisplayInfo(reward)?.SpriteTID ?? tid.NULL);
        m_boxText?.SetText(encounter?.Appearance?.Name);
        m_rewardText?.SetNumber(reward.Amount);
        SetDead(false);
    }

    public void SetDead(bool value) => m_deadRoot?.IsActive = value;

    public void InitializeGoblinElement()
    {
        if (LootLagoonHelpers.GetGoblin(m_encounter) is not { } goblin)
            return;
        m_portrait?.Initialize(goblin.Appearance);
        var element = Session.Loader.LoadAsset<DescriptorTemplate>(Session.GameSettings.GetElementDescriptor(goblin.DescriptorTIDs));
        m_elementIcon?.ApplySprite(element?.UISpriteTID ?? tid.NULL);
    }

    [FromLayout]
    public void OnTap()
    {
        if (m_overrideClickAction is not null)
        {
            m_overrideClickAction(this);
            return;
        }

        LootLagoonGoblinInspectorUI.OpenUI(m_inspectorUITID, m_encounter, m_reward, m_goblinIndex);
    }
}
