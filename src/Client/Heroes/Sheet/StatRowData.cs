namespace MORV.Client;

/// <summary>The data for a row of stats, whichever kind of row it is.</summary>
public interface IStatRowData
{
    int StatTID { get; set; }

    void RecalculateDisplayValues();
}

public static class StatRowData
{
    /// <summary>If the data doesn't name a stat, uses the one that the row's layout names.</summary>
    public static void FillIn(this IStatRowData? data, int statTID)
    {
        if (data is not { StatTID: tid.NULL })
            return;
        data.StatTID = statTID;
        data.RecalculateDisplayValues();
    }
}
