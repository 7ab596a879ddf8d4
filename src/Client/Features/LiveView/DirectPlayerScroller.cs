/*
 * Fills a HomeDirectPlayerEntry cell by passing its DirectPlayerData to SetInfo.
 */
namespace Mobu;

public class DirectPlayerScroller : PlayerScroller<DirectPlayerData, HomeDirectPlayerEntry>
{
    protected override void Fill(HomeDirectPlayerEntry cell, DirectPlayerData entry) => cell.SetInfo(entry);
}
