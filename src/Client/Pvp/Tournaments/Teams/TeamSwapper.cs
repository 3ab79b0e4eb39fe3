namespace MORV.Client;

/// <summary>Lets the player drag one team's handle onto another's. What the swap means is up to the screen.</summary>
public sealed class TeamSwapper : Component
{
    /// <summary>How close to another handle the dragged one must be dropped, in world units.</summary>
    [FromLayout] private readonly float m_swapDistance = 0.4f;

    /// <summary>Follows the pointer, but only up and down.</summary>
    [FromLayout] private readonly SceneObject m_overlayMoveHandle = null!;

    [FromLayout] private readonly TeamSwapperHandle m_team0Handle = null!, m_team1Handle = null!, m_team2Handle = null!;

    private TeamSwapperHandle? m_currentHandle;
    private Vector3 m_overlayStartPos;

    /// <summary>Called with the indices of both teams, the dragged one first.</summary>
    public Action<int, int>? RequestTeamSwap { get; set; }

    private TeamSwapperHandle[] Handles => [m_team0Handle, m_team1Handle, m_team2Handle];

    /// <param name="teamCount">A single team has no handle, as there is nothing to swap it with.</param>
    public void Initialize(int teamCount, Action<int, int> requestTeamSwap)
    {
        RequestTeamSwap = requestTeamSwap;
        m_team0Handle.Owner.IsActive = m_team1Handle.Owner.IsActive = teamCount > 1;
        m_team2Handle.Owner.IsActive = teamCount > 2;
    }

    public void StartDrag(TeamSwapperHandle handle)
    {
        m_currentHandle = handle;
        foreach (var each in Handles)
            each.RecordPosition();
        m_overlayMoveHandle.IsActive = true;
        m_overlayMoveHandle.Position = handle.Owner.Position;
        m_overlayStartPos = m_overlayMoveHandle.LocalPosition;
    }

    /// <param name="delta">The way from the pointer back to where the drag began, in units of the canvas.</param>
    public void UpdateDragPosition(TeamSwapperHandle handle, Vector2 delta)
    {
        if (handle == m_currentHandle)
            m_overlayMoveHandle.LocalPosition = m_overlayStartPos - new Vector3(0, delta.Y, 0);
    }

    /// <summary>Ends the drag. If the handle was dropped on another one, the swap is requested.</summary>
    public void CommitSwap()
    {
        if (m_currentHandle is not { } dragged)
            return;
        var target = OthersOf(dragged).FirstOrDefault(other => other.Owner.IsActive
            && Vector3.Distance(other.Owner.Position, m_overlayMoveHandle.Position) < m_swapDistance);
        EndDrag();
        if (target is not null)
            RequestTeamSwap?.Invoke(dragged.TeamIndex, target.TeamIndex);
    }

    /// <summary>Does nothing, because the screen saves the teams.</summary>
    [PublicAPI]
    public void SaveDefenseTeam()
    {
    }

    protected override void OnCreated()
    {
        m_overlayMoveHandle.IsActive = false;
        foreach (var handle in Handles)
            handle.Initialize(this);
    }

    protected override void OnDeactivated() => EndDrag();

    /// <summary>Returns the other handles. If the dragged one is close to both, the first one counts.</summary>
    private TeamSwapperHandle[] OthersOf(TeamSwapperHandle handle) =>
        handle == m_team0Handle ? [m_team2Handle, m_team1Handle]
        : handle == m_team1Handle ? [m_team0Handle, m_team2Handle]
        : [m_team0Handle, m_team1Handle];

    private void EndDrag()
    {
        m_overlayMoveHandle.IsActive = false;
        m_currentHandle?.Undim();
        m_currentHandle = null;
    }
}

/// <summary>The handle by which a team is dragged. It's dimmed meanwhile.</summary>
public sealed class TeamSwapperHandle : Component, IPointerDown, IPointerUp, IDrag
{
    [FromLayout] private readonly int m_teamIndex;
    [FromLayout] private readonly Image m_image = null!;
    [FromLayout] private readonly float m_imageDimmedPerc = 0.05f;

    private TeamSwapper? m_teamSwapper;

    public int TeamIndex => m_teamIndex;

    /// <summary>Where the handle was when the last drag began.</summary>
    public Vector2 OriginalLocalPos { get; private set; }

    public void Initialize(TeamSwapper swapper) => m_teamSwapper = swapper;

    public void RecordPosition() => OriginalLocalPos = new(Owner.LocalPosition.X, Owner.LocalPosition.Y);

    public void Undim() => m_image.FadeTo(1, 0, realTime: true);

    public void OnPointerDown(PointerEvent e)
    {
        m_teamSwapper?.StartDrag(this);
        m_image.FadeTo(m_imageDimmedPerc, 0, realTime: true);
    }

    public void OnBeginDrag(PointerEvent e) => OnDrag(e);

    public void OnDrag(PointerEvent e) =>
        m_teamSwapper?.UpdateDragPosition(this, Owner.Box!.FromScreen(e.PressPosition) - Owner.Box.FromScreen(e.Position));

    public void OnEndDrag(PointerEvent e)
    {
    }

    public void OnPointerUp(PointerEvent e) => m_teamSwapper?.CommitSwap();
}
