using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Summoning heroes.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class SummoningCalls(Call call)
{
    public InventoryModifyingResponseMessage PerformSummoning(PerformSummoningRequestMessage asked)
    {
        Refusal.Unless(call.Session.GameSettings.Summonings.Contains(asked.SummoningTID), InvalidSummoning);
        var portal = call.Session.Loader.Require<SummoningTemplate>(asked.SummoningTID);
        Refusal.IfError(call.Changes.Summon(portal, asked.CostRewardIndex, asked.CostTypeIndex));
        var letters = Math.Max(portal.CostRewardsSet[asked.CostRewardIndex].m_pityMeterIncrement, 1);
        call.Changes.Events.PostEvent(new UseSummonPortalData(letters));
        return new();
    }
}
