using System.Globalization;
using Platform.Goals;

namespace MORV.Shared;

/// <summary>A goal of this game, which belongs to one of the goal types.</summary>
public class MORVGoalInstance : GoalInstance
{
    private readonly AssetLoader? m_loader;
    private readonly int m_assetTID;

    /// <param name="loader">Null for a goal without subgoals whose asset is never reloaded.</param>
    public MORVGoalInstance(IGoalAsset asset, GoalSettings.GoalType type, AssetLoader? loader = null) : base(asset)
    {
        Type = type;
        m_loader = loader;
        m_assetTID = (asset as MORVGoalTemplate)?.TID ?? tid.NULL;
        ID = m_assetTID == tid.NULL ? "" : GetGoalIDFromTID(m_assetTID);
        if (loader is not null)
            Subgoals = [.. asset.GetSubgoals(loader).Select(ConstructSubgoal)];
    }

    public override string ID { get; }
    public GoalSettings.GoalType Type { get; }
    public int TemplateID => m_assetTID;
    public MORVGoalTemplate? Template => Asset as MORVGoalTemplate;

    public static string GetGoalIDFromTID(int templateTID) => templateTID.ToString(CultureInfo.InvariantCulture);

    /// <summary>0 for a board's goal, because its id isn't a number.</summary>
    public static int GetTIDFromGoalID(string goalID) => int.TryParse(goalID, CultureInfo.InvariantCulture, out var id) ? id : tid.NULL;

    /// <summary>
    /// Whether the goal is shown and can be collected. All guiding goals count from the first day, but apart from the milestones, only the
    /// active one is available.
    /// </summary>
    public bool IsAvailable(GameSession gameSession) =>
        Template?.IsAvailable(new EventParticipant(gameSession)) == true
            && (Type != GoalSettings.GoalType.Guiding || Template.Featured || ID == gameSession.GoalSaveData.ActiveGuidingGoalID);

    /// <inheritdoc cref="MORVGoalTemplate.ShouldAutoComplete"/>
    public bool ShouldAutoComplete(GameSession gameSession) =>
        SaveData is not null && !Collected && !IsCompleted && Template?.ShouldAutoComplete(gameSession) == true;

    protected override GoalInstance ConstructSubgoal(IGoalAsset asset) => new MORVGoalInstance(asset, Type, m_loader);

    protected override IGoalAsset? LoadAsset() => m_loader?.LoadAsset<MORVGoalTemplate>(m_assetTID);
}
