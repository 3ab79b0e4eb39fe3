using Newtonsoft.Json;
using Platform.Mailbox;

namespace MORV.Service;

/// <summary>The letters of one player. Areas write to players through <see cref="Send(int, IEnumerable{SKUAmount})"/>, within the call that causes it.</summary>
internal sealed class Mailbox(Transaction transaction, string playerID)
{
    private const int DAYS_EXPIRED_ARE_KEPT = 30;

    private readonly MailSettings m_settings = transaction.Catalogue.Loader.Require<MailSettings>(MailSettings.DefaultTID);

    private DateTime Now => transaction.UtcNow;

    /// <summary>The oldest first.</summary>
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

    /// <returns>Null: the player has no such letter.</returns>
    public MailRow? Find(string? key) => transaction.Database.Query<MailRow>(
        "SELECT * FROM mail WHERE Key = ? AND PlayerID = ? AND State = ?", key, playerID, MailState.Waiting).FirstOrDefault();

    /// <summary>Sends a letter of the game's own. Only real players have a mailbox: for an inhabitant nothing happens.</summary>
    /// <param name="letterTID">A <see cref="MailTemplate"/>.</param>
    /// <param name="gifts">Beside the letter's own.</param>
    public void Send(int letterTID, params IEnumerable<SKUAmount> gifts)
    {
        var letter = transaction.Catalogue.Loader.Require<MailTemplate>(letterTID);
        Send(letter.ToMessage(gifts), letter.m_daysKept, letterTID);
    }

    /// <summary>What a season has brought to who wasn't there when it was counted.</summary>
    public void SendLeagueResults(IEnumerable<SKUAmount> rewards) => Send(m_settings.m_leagueResultsTID, rewards);

    /// <summary>What tournaments have brought to who hasn't come for it.</summary>
    public void SendTournamentResults(IEnumerable<SKUAmount> rewards) => Send(m_settings.m_tournamentResultsTID, rewards);

    /// <summary>What an event or a goal had ready for who never came for it.</summary>
    public void SendUnclaimedRewards(IEnumerable<SKUAmount> rewards) => Send(m_settings.m_leftBehindTID, rewards);

    public void NotifyFriendInvitation() => SendUnlessPresent(m_settings.m_friendAsksTID);

    public void NotifyInvitationDeclined(string playerName) => SendUnlessPresent(m_settings.m_friendDeclinesTID, playerName);

    public void NotifyGuildInvitation(string guildName) => SendUnlessPresent(m_settings.m_guildAsksTID, guildName);

    public void NotifyJoinRequest(string playerName) => SendUnlessPresent(m_settings.m_guildKnockTID, playerName);

    public void NotifyMemberJoined(string playerName) => SendUnlessPresent(m_settings.m_guildJoinedTID, playerName);

    public void NotifyMemberLeft(string playerName) => SendUnlessPresent(m_settings.m_guildLeftTID, playerName);

    public void NotifyProgressLost() => SendUnlessPresent(m_settings.m_weWereClosedTID);

    /// <summary>The game first looks whether the letter is meant for itself. It isn't, so it shows.</summary>
    public void SendAutomaticTest()
    {
        var letter = transaction.Catalogue.Loader.Require<MailTemplate>(m_settings.m_automaticTestTID);
        var message = letter.ToMessage();
        message.Category = Message.AUTOMATIC_CATEGORY;
        Send(message, letter.m_daysKept);
    }

    /// <summary>A full mailbox takes no more of them.</summary>
    /// <param name="noticeID">The notice for the receiver's device, which this service only keeps.</param>
    public void SendFromPlayer(Message message, string? noticeID, string? noticeTokens)
    {
        if (Open().Count(row => row.SenderID is not null) >= m_settings.m_mostFromPlayers)
            return;
        var row = NewRow(message, DAYS_EXPIRED_ARE_KEPT);
        (row.PNMessageID, row.PNTokens) = (noticeID, noticeTokens);
        transaction.Database.Insert(row);
    }

    /// <param name="daysKept">0: for ever.</param>
    /// <param name="letterTID">0: it is none of the game's own.</param>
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

    /// <summary>What lay in it was granted, so it never comes back.</summary>
    public void Empty(MailRow row) => Close(row, MailState.Gone);

    /// <summary>Brings what comes by itself, for a player who has just sat down.</summary>
    /// <param name="started">Their first evening.</param>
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

    /// <summary>For a letter that only says that something is so: one is enough.</summary>
    /// <param name="about">A name that its texts have a gap for.</param>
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
/// A deleted player's letters go, also those that they have written. But what a guild has got through them belongs to its members: that only
/// names nobody any more.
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
            (row.SenderID, row.Content) = (null, message.GetJSONForSend());
            transaction.Database.Update(row);
        }
    }
}
