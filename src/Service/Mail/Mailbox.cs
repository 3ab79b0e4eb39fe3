using Newtonsoft.Json;
using Platform.Mailbox;

namespace MORV.Service;

/// <summary>A player's messages. Other areas send them in the call that causes them.</summary>
internal sealed class Mailbox(Transaction transaction, string playerID)
{
    private const int DAYS_EXPIRED_ARE_KEPT = 30;

    private readonly MailSettings m_settings = transaction.Catalogue.Loader.Require<MailSettings>(MailSettings.DefaultTID);

    private DateTime Now => transaction.UtcNow;

    /// <summary>Returns the current messages, oldest first.</summary>
    public List<MailRow> Open()
    {
        var now = Now.ToUnixMS();
        transaction.Database.Execute(
            "UPDATE mail SET State = ? WHERE PlayerID = ? AND State = ? AND Expires > ?", MailState.Waiting, playerID, MailState.Expired, now);
        transaction.Database.Execute(
            "DELETE FROM mail WHERE PlayerID = ? AND State = ? AND LetterTID = 0 AND Expires < ?",
            playerID, MailState.Expired, Now.AddDays(-DAYS_EXPIRED_ARE_KEPT).ToUnixMS());
        return transaction.Database.Query<MailRow>("SELECT * FROM mail WHERE PlayerID = ? AND State = ? ORDER BY Row", playerID, MailState.Waiting);
    }

    /// <returns>Null if the player has no such message.</returns>
    public MailRow? Find(string? key) => transaction.Database.Query<MailRow>(
        "SELECT * FROM mail WHERE Key = ? AND PlayerID = ? AND State = ?", key, playerID, MailState.Waiting).FirstOrDefault();

    /// <summary>Sends one of the game's own messages. Only real players have a mailbox, so this does nothing for an inhabitant.</summary>
    /// <param name="letterTID">A <see cref="MailTemplate"/>.</param>
    /// <param name="gifts">Added to the message's own gifts.</param>
    public void Send(int letterTID, params IEnumerable<SKUAmount> gifts)
    {
        var letter = transaction.Catalogue.Loader.Require<MailTemplate>(letterTID);
        Send(letter.ToMessage(gifts), letter.m_daysKept, letterTID);
    }

    /// <summary>Sends the rewards of a league season to a player who wasn't there when it was settled.</summary>
    public void SendLeagueResults(IEnumerable<SKUAmount> rewards) => Send(m_settings.m_leagueResultsTID, rewards);

    /// <summary>Sends tournament rewards that the player hasn't collected.</summary>
    public void SendTournamentResults(IEnumerable<SKUAmount> rewards) => Send(m_settings.m_tournamentResultsTID, rewards);

    /// <summary>Sends rewards of an event or a goal that the player hasn't collected.</summary>
    public void SendUnclaimedRewards(IEnumerable<SKUAmount> rewards) => Send(m_settings.m_leftBehindTID, rewards);

    public void NotifyFriendInvitation() => SendUnlessPresent(m_settings.m_friendAsksTID);

    public void NotifyInvitationDeclined(string playerName) => SendUnlessPresent(m_settings.m_friendDeclinesTID, playerName);

    public void NotifyGuildInvitation(string guildName) => SendUnlessPresent(m_settings.m_guildAsksTID, guildName);

    public void NotifyJoinRequest(string playerName) => SendUnlessPresent(m_settings.m_guildKnockTID, playerName);

    public void NotifyMemberJoined(string playerName) => SendUnlessPresent(m_settings.m_guildJoinedTID, playerName);

    public void NotifyMemberLeft(string playerName) => SendUnlessPresent(m_settings.m_guildLeftTID, playerName);

    public void NotifyProgressLost() => SendUnlessPresent(m_settings.m_weWereClosedTID);

    /// <summary>Sends a test message of the kind that the game handles itself. Since the game can't handle this one, it is shown.</summary>
    public void SendAutomaticTest()
    {
        var letter = transaction.Catalogue.Loader.Require<MailTemplate>(m_settings.m_automaticTestTID);
        var message = letter.ToMessage();
        message.Category = Message.AUTOMATIC_CATEGORY;
        Send(message, letter.m_daysKept);
    }

    /// <summary>Sends a message from another player. It is dropped if there are already too many of them in the mailbox.</summary>
    /// <param name="noticeID">The push notification for the receiver's device, which this service only stores.</param>
    public void SendFromPlayer(Message message, string? noticeID, string? noticeTokens)
    {
        if (Open().Count(row => row.SenderID is not null) >= m_settings.m_mostFromPlayers)
            return;
        var row = NewRow(message, DAYS_EXPIRED_ARE_KEPT);
        row.PNMessageID = noticeID;
        row.PNTokens = noticeTokens;
        transaction.Database.Insert(row);
    }

    /// <param name="daysKept">0 for ever.</param>
    /// <param name="letterTID">0 if it isn't one of the game's own messages.</param>
    public void Send(Message message, int daysKept = 0, int letterTID = tid.NULL)
    {
        if (transaction.Accounts.FindByPlayerID(playerID) is null)
            return;
        var row = NewRow(message, daysKept);
        row.LetterTID = letterTID;
        transaction.Database.Insert(row);
    }

    public void Remove(MailRow row) =>
        Close(row, row.Expires != 0 && row.Expires <= Now.ToUnixMS() ? MailState.Expired : MailState.Gone);

    /// <summary>Removes a message whose gifts were granted, so that it never comes back.</summary>
    public void Empty(MailRow row) => Close(row, MailState.Gone);

    /// <summary>Sends the game's own messages that are due, when a player has started the game.</summary>
    /// <param name="started">When the player first played.</param>
    public void SendDueMessages(DateTime started, bool hasStoredItems)
    {
        var had = transaction.Database.QueryScalars<int>("SELECT LetterTID FROM mail WHERE PlayerID = ?", playerID);
        foreach (var letterTID in m_settings.m_letterTIDs.Except(had))
        {
            var days = transaction.Catalogue.Loader.Require<MailTemplate>(letterTID).m_daysAfterStart;
            if (days == 0 || (days > 0 && Now >= started.AddDays(days)))
                Send(letterTID);
        }
        if (hasStoredItems)
            SendUnlessPresent(m_settings.m_lostPropertyTID);
    }

    /// <summary>Sends a message, unless the mailbox already contains the same one. For messages that only report a state.</summary>
    /// <param name="about">A name that is inserted into the message's texts.</param>
    private void SendUnlessPresent(int letterTID, string? about = null)
    {
        var letter = transaction.Catalogue.Loader.Require<MailTemplate>(letterTID);
        var message = letter.ToMessage();
        if (about is not null)
            (message.Extra ??= [])[MailTemplate.ABOUT] = about;
        if (!Open().Exists(row => row.LetterTID == letterTID && row.Extra == message.Extra?.ToString(Formatting.None)))
            Send(message, letter.m_daysKept, letterTID);
    }

    private void Close(MailRow row, MailState state)
    {
        row.State = state;
        if (state == MailState.Gone && row.LetterTID == tid.NULL)
            transaction.Database.Delete(row);
        else
            transaction.Database.Update(row);
    }

    private MailRow NewRow(Message message, int daysKept) => new()
    {
        Key = $"{Guid.NewGuid()}",
        PlayerID = playerID,
        SenderID = message.Sender,
        Category = message.Category ?? "",
        HighPriority = message.HighPriority,
        Sent = Now.ToUnixMS(),
        Expires = daysKept == 0 ? 0 : Now.AddDays(daysKept).ToUnixMS(),
        Content = message.GetJSONForSend(),
        Extra = message.Extra?.ToString(Formatting.None),
    };
}

/// <summary>
/// Deletes a player's messages, including those that they have written. Gifts that guild members have received through them are kept, but
/// no longer name the sender.
/// </summary>
internal sealed class MailDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        transaction.Database.Execute("DELETE FROM mail WHERE PlayerID = ?", account.PlayerID);
        foreach (var row in transaction.Database.Query<MailRow>("SELECT * FROM mail WHERE SenderID = ?", account.PlayerID))
        {
            var message = row.ToMessage(transaction.UtcNow);
            if (message.Attachments?.Exists(one => one.Action == GuildGift.ACTION || GiftAttachmentAdapter.IsGift(one.Action)) != true)
            {
                transaction.Database.Delete(row);
                continue;
            }
            message.Sender = null;
            row.SenderID = null;
            row.Content = message.GetJSONForSend();
            transaction.Database.Update(row);
        }
    }
}
