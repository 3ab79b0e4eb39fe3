namespace MORV.Service;

/// <summary>The calls that concern the player as a whole.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class PlayerDataCalls(Call call)
{
    public InitPlayerDataResponseMessage InitPlayerData()
    {
        var answer = PlayerSetUp.Prepare(call.Changes);
        answer.PvPEnabled = call.Session.PvPServiceEnabled;
        return answer;
    }
}
