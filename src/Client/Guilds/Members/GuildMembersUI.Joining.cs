using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;

namespace MORV.Client;

// Joining and leaving the guild.
public sealed partial class GuildMembersUI
{
    /// <summary>How long a player has to wait after joining a guild before they can join another.</summary>
    private static readonly TimeSpan sm_joinCooldown = TimeSpan.FromDays(1);

    private const float LONGEST_WAIT_SECONDS = 5;

    /// <summary>Checks that the guild still accepts members in the same way as when it was listed. If not, shows its current state instead.</summary>
    private void CheckForRecruitStatus(Action proceed)
    {
        if (m_guildInfo is not { } shown)
            return;
        Manager.GetGuildByID(shown.GuildID, includePublicData: true, includePrivateData: false, (code, guild) =>
        {
            if (!IsLive)
                return;
            if (guild is null)
            {
                MORVGuildManager.ShowError(code, nameof(GuildManager.GetGuildByID));
                return;
            }
            if (guild.Recruiting == shown.Recruiting)
            {
                proceed();
                return;
            }
            SetGuildInfo(guild);
            m_onRefreshGuildInfo?.Invoke(guild);
        });
    }

    [FromLayout]
    private void OnJoinClicked() => CheckForRecruitStatus(() => Join());

    /// <param name="mayBeIn">Whether the player may already be a member, because the previous answer was lost.</param>
    private void Join(bool mayBeIn = false) => RequestMembership(code =>
    {
        switch (code)
        {
            case AlreadyAccepted or AlreadyInGuild when mayBeIn:
                PlayerDataManager.Instance.ForcePlayerDataReload();
                break;
            case None or AlreadyAccepted when Manager.LocalGuildInfo is not null:
                GoToGuildLandingMap();
                break;
            case None or AlreadyAccepted:
                LoadingOverlay.Push(LOADING_ID);
                Manager.GetPlayerGuild((found, _) => EndWait(() =>
                {
                    if (found == None)
                        GoToGuildLandingMap();
                }));
                break;
            case ServerResponseNull:
                MessageBox.NetworkRetryCancel(
                    "ERROR_NO_ANSWER", () => Join(mayBeIn: true), PlayerDataManager.Instance.ForcePlayerDataReload,
                    ServiceManager.WithCode(PlayerDataResponseStatus.ServerResponseNull))?.CloseWith(this);
                break;
            case AlreadyInGuild:
                // Another guild has accepted the player meanwhile.
                GoToGuildLandingMap();
                break;
            case AwaitingCooldownToJoin:
                WaitForCooldownEnd(end =>
                    MessageBox.OK(end is null ? Settings.FailedToJoinGuildText : Settings.AwaitingCooldownText, madlibs: TimeUntil(end)));
                break;
            default:
                MessageBox.OK(Settings.FailedToJoinGuildText);
                break;
        }
    });

    private void OnApplyClicked() => CheckForRecruitStatus(() => RequestMembership(code =>
    {
        if (code is AlreadyAccepted or AlreadyInGuild)
        {
            GoToGuildLandingMap();
            return;
        }
        if (code != None)
        {
            MessageBox.OK(Settings.ApplyGuildRequestFailed);
            return;
        }
        m_previouslyApplied = true;
        m_applyButton.SetInteractable(false);
        m_applyButtonTooltip.Text = Settings.ApplyGuildRequestSentText;
        m_applyButtonTooltip.ShowTooltip();
        OnMembershipRequested?.Invoke(this);
    }));

    private void OnDisabledApplyClicked() => CheckForRecruitStatus(m_applyDisabledButtonTooltip.ShowTooltip);

    private void RequestMembership(Action<GuildErrorCode> onAnswer)
    {
        LoadingOverlay.Push(LOADING_ID);
        if (!Manager.RequestMembership(m_guildInfo!.GuildID, GuildNotices.All, code => EndWait(() => onAnswer(code))))
            LoadingOverlay.Pop(LOADING_ID);
    }

    private void GoToGuildLandingMap()
    {
        if (GameManager.Instance.CurrentGamePhase is HomePhase)
            HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
    }

    /// <summary>Reloads the guild first, because the question depends on whether there are other members.</summary>
    [FromLayout]
    private void OnLeaveClicked()
    {
        LoadingOverlay.Push(LOADING_ID);
        Manager.GetPlayerGuild((_, _) => EndWait(() => WaitForCooldownEnd(AskBeforeLeaving)));
    }

    private void AskBeforeLeaving(DateTime? end)
    {
        var isOver = end is null || end < ServerTimeManager.Instance.CachedTimeUTC;

        // If nobody else is left, the guild ends.
        var question = (Manager.LocalGuildInfo is { MemberCount: 1 }, isOver) switch
        {
            (true, true) => "GUILD_LEAVE_LAST",
            (true, false) => "GUILD_LEAVE_LAST_EARLY",
            (_, true) => Settings.ConfirmLeaveGuildText,
            _ => Settings.LeaveGuildAreYouSureText,
        };
        MessageBox.IrreversibleYesNo(question, Leave, isOver ? null : TimeUntil(end))?.CloseWith(this);
    }

    private void Leave()
    {
        OnPlayerRequestedToLeaveGuild?.Invoke();
        Manager.LeaveGuild(m_guildInfo!.GuildID, GuildNotices.All);
    }

    /// <param name="onKnown">Receives the time from which the player can join a guild again; null if it can't be determined.</param>
    private void WaitForCooldownEnd(Action<DateTime?> onKnown) => StartRoutine(WaitForCooldownEndCR(onKnown));

    private IEnumerator WaitForCooldownEndCR(Action<DateTime?> onKnown)
    {
        LoadingOverlay.Push(LOADING_ID);
        var end = Clock.RealNow + LONGEST_WAIT_SECONDS;
        var own = LocalPlayerHandle.Current?.ID ?? "";
        MORVPublicPlayerData? profile;
        while ((profile = PublicPlayerInfoManager.Instance.GetPublicPlayerData(own)) is null && Clock.RealNow < end)
            yield return Wait.Frame;
        LoadingOverlay.Pop(LOADING_ID);
        onKnown(profile is null ? null : profile.LastJoinGuildTime + sm_joinCooldown);
    }

    private static MadlibBlock TimeUntil(DateTime? end) => MadlibBlock.WithWords("TIME", () =>
        Session.LocSettings.GenerateTimeTextForSeconds(((end ?? default) - ServerTimeManager.Instance.CachedTimeUTC).TotalSeconds));
}
