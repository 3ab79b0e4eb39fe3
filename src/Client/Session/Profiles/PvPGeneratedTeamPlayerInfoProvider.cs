using System.Globalization;

namespace MORV.Client;

/// <summary>An opponent whom the service made up: an authored name, and the face of the team's leader.</summary>
public sealed class PvPGeneratedTeamPlayerInfoProvider(
    GameSession session, string playerID, LocalizationText nameText, CombatantTemplate combatant) : IPlayerInfoProvider
{
    private const string PREFIX = "GENERATED_TEAM";

    public bool IsLoaded => true;

    public string PlayerID => playerID;

    /// <summary>Unlike a player's, it has a translation.</summary>
    public LocalizationText NameText => nameText;

    /// <summary>Null unless the id is the prefix, the index of a name and the id of a hero, joined by colons.</summary>
    public static PvPGeneratedTeamPlayerInfoProvider? Of(GameSession session, string playerID) =>
        playerID.StartsWith(PREFIX, StringComparison.Ordinal) && playerID.Split(':') is [_, var name, var leader]
        && int.TryParse(name, CultureInfo.InvariantCulture, out var nameIndex)
        && int.TryParse(leader, CultureInfo.InvariantCulture, out var heroTID)
        && session.PvPSettings.m_opponentNames.ElementAtOrDefault(nameIndex) is { } nameText
        && session.Loader.LoadAsset<CombatantTemplate>(heroTID) is { } hero
            ? new(session, playerID, nameText, hero)
            : null;

    public string GetPlayerName() => nameText.Text;

    public LocalizationText? GetPlayerTitle(MORVPublicPlayerData publicData) => null;

    public void LoadPlayerIcon(MORVPublicPlayerData publicData, Action<Sprite?>? callback) =>
        callback?.Invoke(DisplayDataUtils.GetIcon(combatant.GetAvatarSpriteTID()));

    public int GetAvatarFrameSpriteTID(MORVPublicPlayerData publicData)
    {
        var looks = session.PlayerCustomizationSettings;
        var frameTID = looks.GetDefaultCustomizationOptionForSlot(looks.m_avatarFrameSlotTID);
        return session.Loader.LoadAsset<PlayerCustomizationOptionTemplate>(frameTID)?.Appearance?.SpriteTID ?? 0;
    }

    public DateTime LastActivityTime() => session.UtcNow;
}
