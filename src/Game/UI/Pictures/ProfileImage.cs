using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A portrait or a pilot's head, placed and scaled by its profile.</summary>
public sealed class ProfileImage : Component
{
    public Image img;

    /// <summary>The profile shown last.</summary>
    public ProfileData? profile { get; private set; }

    /// <summary>Shows a player's portrait. If the tables don't have it, the picture stays as it is.</summary>
    /// <param name="thumbnail">The id of the portrait.</param>
    public void SetPortrait(string? thumbnail)
    {
        var data = PLAY_DATA.ins;
        if (data.dataThumbnail.dic.TryGetValue(Utility.ToId(thumbnail), out var portrait))
            SetProfile(data.dataProfilePilot.GetThumb(portrait.Resource), isThumnail: true);
    }

    /// <param name="isThumnail">Whether this is a portrait; otherwise it is the head of a ship's pilot.</param>
    public void SetProfile(ProfileData? value, bool isThumnail)
    {
        if (value is null || UIModelThumbs.Current is not { } pictures)
            return;
        img.Sprite = isThumnail ? pictures.GetSpriteThumnail(value.m_Sprite) : pictures.GetSpritePilot(value.m_Sprite);
        img.Rect.Anchored = new Vector2(value.m_PosX, value.m_PosY);
        // This column is the scale.
        img.Node.LocalScale = new Vector3(value.m_PosZ, value.m_PosZ, 1);
        profile = value;
    }
}
