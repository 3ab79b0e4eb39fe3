namespace MORV.Client;

/// <summary>The scenery of a battle, with its camera and the named places where fighters stand and dice land.</summary>
public sealed class WaveBackdropVisual : AppearanceVisual
{
    private const float ENDING_SECONDS = 0.9f;

    private static readonly Curve sm_hop = new((0, 0), (0.5f, 0.6f), (1, 0));

    private readonly string m_musicPlaylist = "battle";
    private readonly string m_bossPlaylist = "boss";

    /// <summary>Variants of the scenery, of which the battle's owner chooses one.</summary>
    private readonly List<SceneObject> m_environmentStates = [];

    private bool m_hasPushedState;

    public BaseCamera Camera => field ??= Owner.GetBelow<BaseCamera>(inactiveToo: true)!;

    public static WaveBackdropVisual? Open(CombatInstance battle)
    {
        int backdropTID = battle.InitInfo.WaveBackdropTID is not tid.NULL and var own ? own : battle.Settings.m_defaultBackdropTID;
        var backdrop = GameObjectPool.GetFromPool<WaveBackdropVisual>(backdropTID);
        backdrop?.Initialize(battle);
        return backdrop;
    }

    /// <summary>"FriendlyPosition_01", "EnemyWinner_03".</summary>
    public SceneObject? GetNode(CombatTeamID side, string kind, int number) => GetNodeNamed($"{ArtName(side)}{kind}_{number:00}");

    public SceneObject? GetDiceNode(CombatTeamID side) => GetNodeNamed($"{ArtName(side)}Dice");

    public void OnBossEntered() => AudioManager.StartMusic(m_bossPlaylist);

    /// <summary>
    /// The winners gather at the left, beside the summary, and the camera comes close. Beaten heroes lie at their feet.
    /// </summary>
    public void ShowEnding(CombatInstance battle)
    {
        bool won = battle.EndState == CombatEndState.Victory;
        var winners = won ? CombatTeamID.Player : CombatTeamID.Enemy;
        foreach (var side in battle.AllCombatants.GroupBy(fighter => fighter.OriginalTeam))
        {
            foreach (var (index, fighter) in side.OrderBy(fighter => !fighter.IsAlive).Index())
            {
                if (fighter.Visual is not CombatantAppearanceVisual figure)
                    continue;
                figure.OnBattleEnded(standing: side.Key == winners && (won || fighter.IsAlive));
                if (side.Key != winners || won || fighter.IsAlive)
                    figure.MoveToLocation(GetNode(side.Key, side.Key == winners ? "Winner" : "Loser", index + 1),
                        0.5f + index * 0.08f, null, sm_hop, null);
            }
        }
        if (GetNodeNamed(won ? "VictoryView" : "DefeatView") is { } view)
            StartRoutine(Glide(view));
        AudioManager.StopMusic();
    }

    public override void Deinit()
    {
        if (m_hasPushedState)
            EnvironmentRenderStateManager.Instance.PopState();
        m_hasPushedState = false;
        Camera.CameraMoveAnchor.LocalRotation = Quaternion.Identity;
        base.Deinit();
    }

    private static string ArtName(CombatTeamID side) => side == CombatTeamID.Player ? "Friendly" : "Enemy";

    private void Initialize(CombatInstance battle)
    {
        var setUp = battle.InitInfo;
        Owner.IsActive = true;
        Owner.GetBelow<FighterPicker>()?.Combat = battle;

        int shown = Math.Min(setUp.Owner?.GetEnvironmentStateIndex(battle.GameSession) ?? 0, m_environmentStates.Count - 1);
        foreach (var (index, state) in m_environmentStates.Index())
            state.IsActive = index == shown;

        m_hasPushedState = setUp.WaveBackdropRenderStateTID != tid.NULL;
        if (m_hasPushedState)
            EnvironmentRenderStateManager.Instance.PushState(setUp.WaveBackdropRenderStateTID, this);
        AudioManager.StartMusic(m_musicPlaylist);
    }

    /// <param name="view">Its rotation comes on top of the camera's own angle.</param>
    private IEnumerator Glide(SceneObject view)
    {
        var (rig, from, focus) = (Camera.CameraMoveAnchor, Camera.CameraMoveAnchor.Position, Camera.Camera.Focus);
        return Smooth.Over(ENDING_SECONDS, t =>
        {
            float part = Smooth.Step(0, 1, t);
            rig.Position = Vector3.Lerp(from, view.Position, part);
            rig.Rotation = Quaternion.Slerp(Quaternion.Identity, view.Rotation, part);
            Camera.Camera.Focus = focus * rig.Position.Length() / from.Length();
        });
    }
}
