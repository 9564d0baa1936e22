namespace Vimra.Game;

/// <summary>The clips with which bars and boxes with a message slide into the picture, and out of it.</summary>
static class MessageClips
{
    public const string BarOpens = "IngamMessageBar_Open";
    public const string BarCloses = "IngamMessageBar_Close";
    public const string BoxOpens = "IngameMessageBox_Open";
    public const string BoxCloses = "IngameMessageBox_Close";
}
