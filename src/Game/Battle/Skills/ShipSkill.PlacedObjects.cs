using Vimra.Engine;

namespace Vimra.Game;

// Placed objects that strengthen the ships of their side. An object calls each ship in its reach again and again. The ship keeps
// a list of them, so that each helps only once.
public partial class ShipSkill
{
    /// <summary>Makes the ship's shots stronger by a share, as long as an object stands.</summary>
    public void SetObjectPowerUp(SetupObject setupobj, float ratepower)
    {
        if (AddOnce(ref m_PowerUpObjects, setupobj))
            data.add_rate_power += ratepower;
    }

    public void RemoveObjectPowerUp(SetupObject setupobj, float ratepower)
    {
        if (m_PowerUpObjects?.Remove(setupobj) == true)
            data.add_rate_power -= ratepower;
    }

    /// <summary>Lets the ship's first gun fire faster, as long as an object stands.</summary>
    /// <param name="speed">The share by which the delay between shots is shorter.</param>
    /// <param name="speed2">The share by which the delay between bursts is shorter.</param>
    public void SetObjectNormalSpeedUp(SetupObject setupobj, float speed, float speed2)
    {
        if (!AddOnce(ref m_NormalSpeedUpObjects, setupobj))
            return;
        var lent = shotData is [var gun, ..] ? (gun.GetSkillDelay() * speed, gun.GetSkillDelay2() * speed2) : default;
        lentDelays[setupobj] = lent;
        AddDelays(lent, sign: -1);
    }

    /// <summary>Takes back what an object has lent, even if the ship has another gun by now.</summary>
    /// <param name="speed">Not used, like the next: the ship knows by how many seconds its delays are shorter.</param>
    public void RemoveObjectNormalSpeedUp(SetupObject setupobj, float speed, float speed2)
    {
        if (m_NormalSpeedUpObjects?.Remove(setupobj) == true && lentDelays.Remove(setupobj, out var lent))
            AddDelays(lent, sign: 1);
    }

    /// <summary>Shows the text of what an object does for the ship.</summary>
    public void SetObjectBuff(SetupObject? setupobj)
    {
        if (
            setupobj != null
            && AddOnce(ref m_BuffObjects, setupobj)
            && setupobj.m_SeupObjectData is { } row
            && PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(row.skill_buff_id, out var buff)
        )
            SetBuffData(buff);
    }

    public void RemoveObjectBuff(SetupObject setupobj) => m_BuffObjects?.Remove(setupobj);

    /// <summary>
    /// Adds an object to a list, which may still have to be made. Returns false if the object is in it already.
    /// </summary>
    static bool AddOnce(ref List<SetupObject>? list, SetupObject it)
    {
        list ??= [];
        if (list.Contains(it))
            return false;
        list.Add(it);
        return true;
    }

    /// <summary>The seconds by which each of the objects has shortened the delays between shots and between bursts.</summary>
    readonly Dictionary<SetupObject, (float Shots, float Bursts)> lentDelays = [];

    void AddDelays((float Shots, float Bursts) seconds, int sign)
    {
        data.add_normal_delay += sign * seconds.Shots;
        data.add_normal_delay2 += sign * seconds.Bursts;
    }
}
