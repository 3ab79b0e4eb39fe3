namespace MORV.Client;

/// <summary>What a row of stats shows, whichever kind of row it is.</summary>
public interface IStatRowData
{
    int StatTID { get; set; }

    void RecalculateDisplayValues();
}

public static class StatRowData
{
    /// <summary>Data that names no stat is for the one that the row's layout names.</summary>
    public static void FillIn(this IStatRowData? data, int statTID)
    {
        if (data is not { StatTID: tid.NULL })
            return;
        data.StatTID = statTID;
        data.RecalculateDisplayValues();
    }
}
