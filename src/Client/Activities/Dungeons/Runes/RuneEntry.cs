namespace MORV.Client;

/// <summary>Shows one rune of a dungeon or an activity before a battle. It's grey if the rune isn't active there.</summary>
public sealed class RuneEntry : Component
{
    [FromLayout] private readonly Label? m_difficultyText;
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly SceneObject? m_inactive;
    [FromLayout] private readonly TooltipArea? m_tooltip;

    public EntryInitInfo? InitInfo { get; private set; }

    [PublicAPI] public SceneObject ObjectTransform => Owner;

    public void Initialize(int runeTID, bool isInactive, bool displayDifficulty)
    {
        if (Session.Loader.LoadAsset<RuneTemplate>(runeTID) is { } rune)
            Initialize(new(rune, UnlockDifficultyIndex: -1, isInactive, displayDifficulty));
    }

    public void Initialize(EntryInitInfo? initInfo)
    {
        InitInfo = initInfo;
        if (initInfo is null)
            return;
        m_difficultyText?.Owner.IsActive = false;
        m_inactive?.IsActive = initInfo.IsInactive;
        if (initInfo.Template?.Appearance is not { } appearance)
            return;
        m_icon.ApplySprite(appearance.SpriteTID);
        m_icon.Color = initInfo.IsInactive ? Theme.Color("creamFaint") : Skin.White;
        m_tooltip?.Describe(appearance.Name, appearance.Desc);
    }

    /// <param name="UnlockDifficultyIndex">The level from which the rune is active; -1 if unknown.</param>
    public sealed record EntryInitInfo(RuneTemplate? Template, int UnlockDifficultyIndex, bool IsInactive, bool DisplayDifficulty)
    {
        public int RuneTID => Template?.TID ?? tid.NULL;
        public int UnlockDifficultyDisplay => UnlockDifficultyIndex + 1;
    }
}
