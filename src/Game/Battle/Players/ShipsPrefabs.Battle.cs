using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Builds the ships of a battle. Their models were loaded before it began.
public static partial class ShipsPrefabs
{
    /// <summary>Builds a ship of the squad; null if there is no model of that name.</summary>
    /// <param name="value">The name of the model.</param>
    /// <param name="valueID">The player's ship whose paint the new one can wear; 0 for none.</param>
    /// <param name="isdecal">Whether the ship wears that paint.</param>
    public static Player? SetPlayer(string value, int valueID, bool isdecal) =>
        Make<Player>("players/lead", value, isdecal && valueID != 0 ? OwnersPaint(valueID) : "");

    /// <summary>Builds a ship that comes to help; null if there is no model of that name.</summary>
    /// <param name="value">The name of the model.</param>
    /// <param name="valueID">The player's ship whose paint the new one wears.</param>
    /// <param name="isFriend">Whether the ship wears the paint of the friend's flagship.</param>
    public static SummonPlayer? SetSummonPlayer(string value, int valueID, bool isFriend) =>
        Make<SummonPlayer>("players/helper", value, isFriend ? FriendsPaint : OwnersPaint(valueID));

    /// <summary>The paint that the account has chosen for one of its ships; empty for none.</summary>
    static string OwnersPaint(int ship) => GetPath(ship, isOriDecal: false, decalID: -1);

    static string FriendsPaint => PathOf(PLAY_DATA.ins.m_PlayFriendData?.UserData?.FlagShip?.Decal ?? "");

    static T? Make<T>(string template, string value, string paint)
        where T : Player
    {
        if (Assets.LoadNow<Model>(ResourceManager.PathOf(ResourceManager.SHIPMODEL_BASE_PATH, value)) is not { } model)
        {
            Log.Once(LogKind.Warning, $"There is no ship model \"{value}\".");
            return null;
        }
        var ship = Template.Make<T>(template);
        ship.Node.Name = value;
        var shape = ShipModel.Make(model, ship.tranAni);
        // Code for ships and enemies alike asks the second one.
        ship.shipModel = shape;
        ship.modelinterface = shape;
        shape.SetMaterial(paint);
        shape.SetEmission(1);
        shape.InitParticle();
        shape.PrepareWound();
        shape.objLanding.OrNull()?.SetActive(false);
        if (ship.AniEvent.OrNull() is { } events)
            events.shipModel = shape;

        // objCol hangs beside the model's own ball, so that it turns and leans with the model.
        var hit = ship.objCol.tran;
        if (shape.tranColSphere.OrNull() is { } ball)
        {
            hit.SetParent(ball.Parent, keepPlace: false);
            hit.LocalPosition = ball.LocalPosition;
            hit.LocalRotation = Quaternion.Identity;
            hit.LocalScale = ball.LocalScale;
            // Both begin at the same place. Wingmen then move each ball by itself.
            ship.local_col01 = hit.LocalPosition;
            ship.local_col02 = ball.LocalPosition;
        }
        return ship;
    }
}
