namespace Vimra.Packer;

// Friends of the squad, and things to catch or to aim at.
static partial class Enemies
{
    /// <summary>Ships that fly along or help, and things to guard.</summary>
    static Kind[] Friends =>
        [
            // Ships that fly along with the squad. Their paint tells them from the player's own.
            Friend(EnemyKind.Ferry) with
            {
                Name = "The ferry",
                Model = "Fulmar",
                Course = Course.LeadsTheWay,
                Gun = EnemyGuns.Helper,
            },
            Friend(EnemyKind.Barge) with
            {
                Name = "The barge",
                Model = "Grapnel",
                Course = Course.LeadsTheWay,
                Gun = EnemyGuns.Helper,
                Rules = [EnemyHabits.SpreadsSail],
                Think = 500,
            },
            // Things to guard, which don't move. The lamp burns as long as it is there.
            Friend(EnemyKind.Lamp) with
            {
                Name = "The lamp",
                Model = "Beacon",
                Size = 420,
                Course = Course.BelowTheWay,
                Rules = [EnemyHabits.Burns],
                Think = 500,
                IsSilent = true,
            },
            Friend(EnemyKind.Rack) with
            {
                Name = "The plates",
                Course = Course.BelowTheWay,
                IsSilent = true,
            },
            // Helpers that come when they are called, and stay for a while
            Friend(EnemyKind.SolacePatrol) with
            {
                Name = "The patrol",
                Model = "Plover",
                Size = 150,
                Power = 30,
                Speed = 40,
                Course = Course.BesideTheSquad,
                Gun = EnemyGuns.Patrol,
                Stays = 22000,
            },
            Friend(EnemyKind.VigilPatrol) with
            {
                Name = "The patrol",
                Model = "Swage",
                Size = 150,
                Power = 30,
                Speed = 40,
                Course = Course.BesideTheSquad,
                Gun = EnemyGuns.Patrol,
                Stays = 22000,
            },
        ];

    /// <summary>Things to catch, to shoot open and to aim at, and a ship that only passes.</summary>
    static Kind[] Finds =>
        [
            // Makes off with what it carries, and loses some of it with each hit: catch it before it is gone.
            new(EnemyKind.Freighter)
            {
                Model = "Husk",
                Size = 330,
                Hull = 260,
                IsHeavy = true,
                Course = Course.MakesOff,
                Rules = [EnemyHabits.LosesCrates],
                Think = 400,
                Score = 400,
                Bulk = Bulk.Large,
                Drops = [Drop.Freight],
            },
            // Drifts by with something in it: shoot it open, and fetch what floats out.
            new(EnemyKind.Wreck)
            {
                Size = 48,
                Hull = 95,
                Power = 20,
                Ram = 1,
                Speed = 26,
                Course = Course.DriftsBy,
                Look = Look.Spinning,
                IsSilent = true,
                Score = 200,
                Drops = [Drop.Scrap],
            },
            // Targets that stand, or swing to and fro, until somebody hits them
            new(EnemyKind.Target)
            {
                Model = "Beacon",
                Size = 640,
                Hull = 160,
                Power = 10,
                Ram = 1,
                Speed = 90,
                Course = Course.StandsUntilHit,
                Look = Look.AtLead,
                IsSilent = true,
                Score = 170,
                Drops = [],
            },
            new(EnemyKind.Kite)
            {
                Model = "Beacon",
                Size = 640,
                Hull = 150,
                Power = 16,
                Ram = 1,
                Course = Course.SwingsUntilHit,
                Look = Look.AtLead,
                Gun = EnemyGuns.Burr,
                Rules = [EnemyHabits.SwingsUntilHit],
                Think = 400,
                Score = 220,
                Drops = [],
            },
            // A ship that leaves the harbour, and is gone
            Friend(EnemyKind.Packet) with
            {
                Name = "The packet",
                Model = "Plover",
                Course = Course.FliesAhead,
            },
        ];
}
